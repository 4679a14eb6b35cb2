import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { NEVER, of, throwError } from 'rxjs';
import { getDownloadServer, setDownloadServer } from '../platform/download-server';
import { ApiClient } from '../transport/api-client';
import { RuntimeConfigService } from './runtime-config.service';

describe('RuntimeConfigService', () => {
  const api = { get: vi.fn() };
  let warn: ReturnType<typeof vi.spyOn>;
  let config: RuntimeConfigService;

  beforeEach(() => {
    warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    setDownloadServer(null);
    TestBed.configureTestingModule({ providers: [{ provide: ApiClient, useValue: api }] });
    config = TestBed.inject(RuntimeConfigService);
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it.each([
    [2.9, 2],
    ['5', 5],
    [0, 8],
    [-3, 8],
    ['many', 8],
    [undefined, 8],
  ])('reads the attachment limit %s as %i', async (sent, limit) => {
    api.get.mockReturnValue(of({ downloadServer: 'https://cdn.example//', medicalAiMaxAttachmentsPerMessage: sent }));
    await config.loadOnStartup();
    expect(config.getMedicalAiMaxAttachmentsPerMessage()).toBe(limit);
    expect(config.getDownloadServer()).toBe('https://cdn.example');
  });

  it('keeps the defaults when the server fails, or is slow on a phone', async () => {
    const builtIn = getDownloadServer();
    api.get.mockReturnValue(throwError(() => new Error('down')));
    await config.loadOnStartup();
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('ios');
    vi.useFakeTimers();
    api.get.mockReturnValue(NEVER);
    const loading = config.loadOnStartup();
    await vi.advanceTimersByTimeAsync(2500);
    await loading;
    expect(warn).toHaveBeenCalledTimes(2);
    expect([config.getDownloadServer(), config.getMedicalAiMaxAttachmentsPerMessage()]).toEqual([builtIn, 8]);
  });
});
