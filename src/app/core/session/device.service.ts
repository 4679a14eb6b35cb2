import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { environment } from '../../../environments/environment';
import { talvoraRuntime } from '../platform/desktop-bridge';
import { appVersionNumber, isDesktopShell } from '../platform/runtime';
import { deviceIdKey } from '../settings/storage-keys';
import { readText, tryWriteText } from '../storage/local-store';
import { desktopSystemOf, manufacturerOf, osVersionOf, phoneSystemOf } from './user-agent';

/** The description of this device that request bodies carry. */
export interface DeviceInfo {
  deviceId: string;
  platform: string;
  manufacturer: string;
  osVersion: string;
  appVersion: string;
  userAgent: string;
  type: 'web' | 'native';
}

const webIdPrefix = 'web-';
const firstVersionWithWebIds = 5.25;
const desktopViewport = 992;
const desktopPlatforms = { mac: 'macos', win: 'windows', linux: 'linux' } as const;

/** Wider than `isDesktopShell`: an id must not change when the shell serves its page in another way. */
const runsOnDesktop = () => isDesktopShell() || (typeof window !== 'undefined' && !!talvoraRuntime());

function newSuffix(): string {
  // Plain http pages have no randomUUID, but they do have random bytes.
  if (typeof crypto === 'undefined') return `${Date.now()}-${Math.random().toString(36).slice(2, 11)}`;
  if (crypto.randomUUID) return crypto.randomUUID();
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6] & 0x0f) | 0x40;
  bytes[8] = (bytes[8] & 0x3f) | 0x80;
  const hex = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/, '$1-$2-$3-$4-$5');
}

/** Who this installation is: one id for its life, and what the device says of itself. */
@Injectable({ providedIn: 'root' })
export class DeviceService {
  private cachedDeviceId = this.readOrMakeId();
  private cachedOsVersion = osVersionOf(this.getUserAgent());
  private cachedManufacturer = this.manufacturerFromBrowser();

  constructor() {
    if (Capacitor.isNativePlatform()) void this.readFromPhone();
  }

  getDeviceId(): string {
    return this.cachedDeviceId;
  }

  resetStoredDeviceId(): string {
    this.cachedDeviceId = this.makeAndStoreId();
    return this.cachedDeviceId;
  }

  getPlatform(): string {
    const userAgent = this.getUserAgent();
    const desktop = desktopSystemOf(userAgent);
    const desktopPlatform = desktop ? desktopPlatforms[desktop] : 'web';
    if (runsOnDesktop()) return desktopPlatform;
    const bridge = Capacitor.getPlatform();
    if (bridge === 'ios' || bridge === 'android') return bridge;
    if (bridge !== 'web') return 'web';
    return window.innerWidth >= desktopViewport ? desktopPlatform : (phoneSystemOf(userAgent) ?? 'web');
  }

  getManufacturer(): string {
    return this.cachedManufacturer || this.manufacturerFromBrowser();
  }

  getOsVersion(): string {
    return this.cachedOsVersion || osVersionOf(this.getUserAgent());
  }

  getUserAgent(): string {
    return typeof navigator === 'undefined' ? '' : (navigator.userAgent ?? '');
  }

  /** Whether this installation goes by an id that a browser made. */
  hasWebId(): boolean {
    return this.cachedDeviceId.trim().startsWith(webIdPrefix);
  }

  describe(type: DeviceInfo['type'] = this.hasWebId() ? 'web' : 'native'): DeviceInfo {
    return {
      deviceId: this.getDeviceId(),
      platform: this.getPlatform(),
      manufacturer: this.getManufacturer(),
      osVersion: this.getOsVersion(),
      appVersion: environment.appVersion,
      userAgent: this.getUserAgent(),
      type,
    };
  }

  private readOrMakeId(): string {
    const stored = readText(deviceIdKey) ?? '';
    const leftByBrowser = stored.trim().startsWith(webIdPrefix) && (runsOnDesktop() || Capacitor.isNativePlatform());
    return stored.length >= 3 && !leftByBrowser ? stored : this.makeAndStoreId();
  }

  private makeAndStoreId(): string {
    const id = this.makeId();
    tryWriteText(deviceIdKey, id);
    return id;
  }

  private makeId(): string {
    if (runsOnDesktop()) return `${desktopSystemOf(this.getUserAgent()) ?? 'desktop'}-${newSuffix()}`;
    if (Capacitor.isNativePlatform()) {
      const platform = Capacitor.getPlatform();
      return `${platform === 'android' || platform === 'ios' ? platform : 'native'}-${newSuffix()}`;
    }
    return appVersionNumber() >= firstVersionWithWebIds ? webIdPrefix + newSuffix() : environment.deviceIdPrefix;
  }

  private manufacturerFromBrowser(): string {
    const named = manufacturerOf(this.getUserAgent());
    if (named) return named;
    if (Capacitor.isNativePlatform()) return Capacitor.getPlatform();
    return (typeof navigator === 'undefined' ? '' : navigator.platform) || 'web';
  }

  private async readFromPhone(): Promise<void> {
    try {
      const { Device } = await import('@capacitor/device');
      const info = await Device.getInfo();
      this.cachedOsVersion = info.osVersion || this.cachedOsVersion;
      this.cachedManufacturer = info.manufacturer || info.model || this.cachedManufacturer;
    } catch {
      // The user agent's answers stay.
    }
  }
}
