/*
 * Tests the update check from the request to the prompt, and then the prompt component by itself.
 * The service tests fake the server and replace the modal with a mock, whose closing role decides
 * whether a suggested version is remembered. The platform is set through Capacitor or through
 * window.process, since a plain browser is not checked. The component tests render the real
 * template and look at the back button and the download address.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { Platform } from '@ionic/angular/platform';
import { provideIonicAngular } from '@ionic/angular/provide';
import { DialogsService } from '../../core/ui/dialogs.service';
import { ForceUpdateModalComponent } from './force-update-modal.component';
import { VersionCheckService } from './version-check.service';

describe('VersionCheckService', () => {
  const shell = window as { process?: object };
  /** What closes the prompt; without it the prompt stays open. */
  let closedBy: string | undefined;
  const modal = vi.fn(async () => ({
    onDidDismiss: () => (closedBy ? Promise.resolve({ role: closedBy }) : new Promise(() => undefined)),
  }));
  let versions: VersionCheckService;
  let server: HttpTestingController;

  beforeEach(() => {
    localStorage.clear();
    // Forgets the earlier calls but keeps the implementation that reads closedBy.
    modal.mockClear();
    closedBy = 'backdrop';
    vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), { provide: DialogsService, useValue: { modal } }],
    });
    versions = TestBed.inject(VersionCheckService);
    server = TestBed.inject(HttpTestingController);
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
    delete shell.process;
  });

  const onAndroid = () => vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
  // Fails unless exactly one check is open, and takes that one out, so each start has to send its
  // own.
  const call = () => server.expectOne((request) => request.url.endsWith('/api/v1/version/check'));

  // Plays a whole start: request, answer, first page. On the first start the last await lasts
  // until the prompt is dismissed, so closedBy must be set or the test hangs.
  async function start(reply: object): Promise<unknown> {
    const checked = versions.checkOnStartup();
    const asked = call();
    asked.flush(reply);
    await checked;
    await versions.presentPendingForceUpdateModal();
    return asked.request.body;
  }

  it('never asks in a browser', async () => {
    await versions.checkOnStartup();
    server.expectNone(() => true);
  });

  it('demands a forced update even where one is also suggested, and offers no way past it', async () => {
    onAndroid();
    // The blank message is trimmed to nothing, so the prompt falls back to its own text for the
    // mode.
    const asked = await start({ forceUpdate: true, suggestUpdate: true, message: ' ' });
    // The version comes from the environment, so this number has to change together with
    // appVersion there.
    expect(asked).toEqual({ platform: 'android', currentVersion: '7.1.238' });
    expect(modal).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({
        backdropDismiss: false,
        componentProps: expect.objectContaining({ mode: 'force', message: expect.stringContaining('اجباری است') }),
      }),
    );
  });

  it.each(['later', 'backdrop'])('offers a suggested update once for each version, when closed by %s', async (role) => {
    onAndroid();
    closedBy = role;
    await start({ suggestUpdate: true, latestVersion: '8.0' });
    // The version is trimmed before it becomes part of the storage key, so ' 8.0 ' finds the
    // dismissal of '8.0'.
    await start({ suggestUpdate: true, latestVersion: ' 8.0 ' });
    expect(modal).toHaveBeenCalledTimes(1);
    await start({ suggestUpdate: true, latestVersion: '8.1' });
    // The app counts as shown since the first start, so the prompt is opened from the queue
    // without being awaited, and may come a little later.
    await vi.waitFor(() => expect(modal).toHaveBeenCalledTimes(2));
  });

  it('starts without a prompt when the server fails or is slow', async () => {
    onAndroid();
    vi.useFakeTimers();
    const failing = versions.checkOnStartup();
    call().flush('', { status: 500, statusText: '-' });
    await failing;
    const slow = versions.checkOnStartup();
    await vi.advanceTimersByTimeAsync(2500);
    await slow;
    // The start gave up waiting before this answer, so even a forced update is not queued from it.
    call().flush({ forceUpdate: true });
    await versions.presentPendingForceUpdateModal();
    expect(modal).not.toHaveBeenCalled();
  });

  it('shows an answer that comes after the first page in the desktop shell', async () => {
    shell.process = { type: 'renderer' };
    vi.useFakeTimers();
    closedBy = undefined;
    const checked = versions.checkOnStartup();
    // Nothing is pending yet, but the call records that the first page is up. The answer after
    // 4000 ms is therefore shown without another call.
    await versions.presentPendingForceUpdateModal();
    await vi.advanceTimersByTimeAsync(4000);
    call().flush({ forceUpdate: true });
    await checked;
    await vi.waitFor(() => expect(modal).toHaveBeenCalledTimes(1));
  });
});

describe('ForceUpdateModalComponent', () => {
  /** Which handler the hardware back button would reach. */
  function backPriority(): number {
    let highest = 0;
    const register = (priority: number) => (highest = Math.max(highest, priority));
    // Emits a stand-alone back event whose register() notes the priorities offered by the
    // subscribers; 0 means that none took part.
    TestBed.inject(Platform).backButton.next({ register } as never);
    return highest;
  }

  beforeEach(() => TestBed.configureTestingModule({ providers: [provideIonicAngular()] }));

  it('takes the hardware back button only while an update is forced', () => {
    const forced = TestBed.createComponent(ForceUpdateModalComponent);
    forced.detectChanges();
    expect(backPriority()).toBe(100_000);
    // Destroying the prompt releases its handler; otherwise the second reading would still find
    // 100,000 on the shared Platform.
    forced.destroy();
    const suggested = TestBed.createComponent(ForceUpdateModalComponent);
    // Must come before the first detectChanges(), because ngOnInit reads the mode once to decide
    // about the back button.
    suggested.componentRef.setInput('mode', 'suggest');
    suggested.detectChanges();
    expect(backPriority()).toBe(0);
  });

  it.each([
    ['talvora.example/app.dmg', true],
    ['file:///tmp/app.dmg', true],
    ['macappstores://apps.example/app/1', false],
    ['', false],
  ])('shows the address "%s" as text when nothing here opens it: %s', (address, isShown) => {
    const prompt = TestBed.createComponent(ForceUpdateModalComponent);
    prompt.componentRef.setInput('downloadUrl', address);
    prompt.detectChanges();
    // A missing element counts as not shown. The store address can be opened and the empty one has
    // nothing to show, so both expect false.
    expect(prompt.nativeElement.querySelector('.update-address')?.textContent.includes(address) ?? false).toBe(isShown);
    expect(prompt.nativeElement.querySelector('button').disabled).toBe(isShown || !address);
  });
});
