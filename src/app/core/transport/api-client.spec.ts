/*
 * Runs the API client against a fake HTTP backend and checks what is sent and how replies are
 * opened, passed on or turned into errors. A call must be subscribed before `answer` can find its
 * request.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { DeviceService } from '../session/device.service';
import { ApiClient } from './api-client';
import { loadCodec } from './load-codec';

describe('ApiClient', () => {
  let api: ApiClient;
  let server: HttpTestingController;

  // `postEncoded` sends only once the codec has arrived, and `answer` looks for the request at
  // once, so the codec is loaded beforehand.
  beforeAll(() => firstValueFrom(loadCodec()));
  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    api = TestBed.inject(ApiClient);
    server = TestBed.inject(HttpTestingController);
  });

  const answer = (reply: object | null) => server.expectOne(() => true).flush(reply);

  it('opens a reply with the id that the request carried, also when the id was renewed meanwhile', async () => {
    const reply = firstValueFrom(api.postEncoded('/pwa/book/list', { deviceId: 'web-1' }));
    // Renewed between request and reply: decoding must still use "web-1" from the body, or the
    // text would not open.
    TestBed.inject(DeviceService).resetStoredDeviceId();
    // openssl enc -aes-256-cbc -md md5 -salt -a -A -k web-1
    answer({ data: 'U2FsdGVkX1/ZLlIjYSpUml4wLfDPwMEW298Pig/J0PBuHX+WlDzqfhQxKySQSw2E' });
    expect(await reply).toEqual({ title: 'قلب', pages: 3 });
  });

  it("fails with the server's words, passes plain replies on and refuses an empty one", async () => {
    const call = () => firstValueFrom(api.postEncoded('/pwa/book/list', {}));
    const refused = call();
    // An `error` wins over `data`, so "x" is never decoded.
    answer({ error: 'Book not found', data: 'x' });
    await expect(refused).rejects.toThrow(/^Book not found$/);
    const plain = call();
    answer({ success: true });
    expect(await plain).toEqual({ success: true });
    const empty = call();
    answer(null);
    await expect(empty).rejects.toThrow(/empty/);
  });

  it('sends query values as text, and nothing before somebody listens', () => {
    // `String(null)` makes the empty value travel as the word "null" instead of being left out.
    const call = api.get('/x', { page: 2, q: null, all: true });
    server.expectNone(() => true);
    call.subscribe();
    expect(server.expectOne(() => true).request.urlWithParams).toMatch(/\/x\?page=2&q=null&all=true$/);
  });
});
