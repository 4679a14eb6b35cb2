/** What a browser's user agent tells of the device it runs on. */

const windowsVersions: Record<string, string> = { '10.0': '10', '6.3': '8.1', '6.2': '8', '6.1': '7' };

const versionPatterns: [pattern: RegExp, read: (version: string) => string][] = [
  [/Android\s+([\d.]+)/i, (version) => version],
  [/(?:CPU iPhone OS|iPhone OS|CPU OS|iPad.*?\bOS)\s+([\d_]+)/i, (version) => version.replaceAll('_', '.')],
  [/Windows NT\s+([\d.]+)/i, (version) => windowsVersions[version] ?? version],
  [/Mac OS X\s+([\d_]+)/i, (version) => version.replaceAll('_', '.')],
];

export function osVersionOf(userAgent: string): string {
  for (const [pattern, read] of versionPatterns) {
    const version = pattern.exec(userAgent)?.[1];
    if (version) return read(version);
  }
  return '';
}

/** The model of an Android device or the kind of an Apple one, empty for anything else. */
export function manufacturerOf(userAgent: string): string {
  const androidModel = /Android\s+[\d.]+;\s*([^;)]*)/i.exec(userAgent)?.[1]?.trim();
  return androidModel || (/^[^(]*\([^)]*?(iPhone|iPad|iPod)/i.exec(userAgent)?.[1] ?? '');
}

export type DesktopSystem = 'mac' | 'win' | 'linux';

/** Looked up in this order, since user agents name more than one system. */
export function desktopSystemOf(userAgent: string): DesktopSystem | null {
  const lower = userAgent.toLowerCase();
  return (['mac', 'win', 'linux'] as const).find((name) => lower.includes(name)) ?? null;
}

export function phoneSystemOf(userAgent: string): 'android' | 'ios' | null {
  if (/android/i.test(userAgent)) return 'android';
  return /iphone|ipad|ipod/i.test(userAgent) ? 'ios' : null;
}
