/*
 * Checks how a device id is chosen, kept or replaced, and how the device is described from the
 * user agent, the window width and the Capacitor platform. The helper on() fakes those
 * surroundings and returns the service. The last test joins in the session and the recovery
 * service to show when a reset changes the id.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { deviceIdKey } from '../settings/storage-keys';
import { AuthService } from './auth.service';
import { DeviceIdentityRecoveryService } from './device-identity-recovery.service';
import { DeviceService } from './device.service';

const agents = {
  windows: 'Mozilla/5.0 (Windows NT 6.3; Win64; x64) AppleWebKit/537.36',
  mac: 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15',
  iphone: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) AppleWebKit/605.1.15',
  android: 'Mozilla/5.0 (Linux; Android 14; Pixel 8 Pro) AppleWebKit/537.36',
};
/**
 * The fixed 4 and the set 89ab are the version and variant digits of a random UUID.
 */
const uuid = '[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}';

describe('DeviceService', () => {
  const shell = window as { talvoraRuntime?: object };

  // Call this before reading anything from the service, so that the faked surroundings are in
  // place; the defaults are a wide browser window outside the shell.
  function on(agent: string, { bridge = 'web', width = 1200, inShell = false } = {}): DeviceService {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
    vi.spyOn(window, 'innerWidth', 'get').mockReturnValue(width);
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(bridge);
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(bridge !== 'web');
    if (inShell) shell.talvoraRuntime = {};
    return TestBed.inject(DeviceService);
  }

  beforeEach(() => localStorage.clear());
  afterEach(() => {
    vi.restoreAllMocks();
    // Restoring mocks does not undo a plain assignment, and a leftover object would put the next
    // test in the shell.
    delete shell.talvoraRuntime;
  });

  // The last column is a pattern. A stored id that is long enough is kept even when it is no UUID,
  // but one with a web prefix is replaced on a phone or in the shell.
  it.each([
    ['nothing', null, agents.windows, {}, `web-${uuid}`],
    ['too little', 'ab', agents.windows, {}, `web-${uuid}`],
    ['an id', 'web-legacy', agents.windows, {}, 'web-legacy'],
    ["a browser's id on a phone", 'web-1', agents.android, { bridge: 'android' }, `android-${uuid}`],
    ["a browser's id in the shell", 'web-1', agents.mac, { inShell: true }, `mac-${uuid}`],
  ])('finding %s stored', (_, stored, agent, place, id) => {
    if (stored) localStorage.setItem(deviceIdKey, stored);
    const device = on(agent, place);
    expect(device.getDeviceId()).toMatch(new RegExp(`^${id}$`));
    expect(localStorage.getItem(deviceIdKey)).toBe(device.getDeviceId());
  });

  // NT 6.3 reads as 8.1, and 10_15_7 as 10.15.7. The same Android agent gives android at width 390
  // but linux at 1200, while version and model still come from the agent.
  it.each([
    [agents.windows, {}, 'windows', '8.1', navigator.platform],
    [agents.mac, { inShell: true }, 'macos', '10.15.7', navigator.platform],
    [agents.iphone, { width: 390 }, 'ios', '17.4', 'iPhone'],
    [agents.android, { width: 390 }, 'android', '14', 'Pixel 8 Pro'],
    [agents.android, { width: 1200 }, 'linux', '14', 'Pixel 8 Pro'],
  ])('describes %s', (agent, place, platform, osVersion, manufacturer) => {
    expect(on(agent, place).describe()).toMatchObject({ platform, osVersion, manufacturer });
  });

  it('gives a refused installation a new id, except on a phone', () => {
    const device = on(agents.android, { bridge: 'android' });
    const id = device.getDeviceId();
    const auth = TestBed.inject(AuthService);
    const recovery = TestBed.inject(DeviceIdentityRecoveryService);
    auth.setSession({ user: { username: 'sara', token: 't', isCompleteInfo: false } });
    recovery.resetLocalIdentity();
    // The android id was not made by a browser, so the reset ends the session and leaves the id
    // alone.
    expect([auth.session, device.getDeviceId()]).toEqual([null, id]);
    shell.talvoraRuntime = undefined;
    // Now the platform counts as a browser, whose id may be made again, so the same call yields a
    // new one.
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('web');
    recovery.resetLocalIdentity();
    expect(device.getDeviceId()).not.toBe(id);
  });
});
