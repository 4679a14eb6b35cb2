/** The build that `npm start` serves: every call goes to the page's own origin. */
export const environment = {
  production: false,
  apiBaseUrl: '',
  appVersion: '7.1.238',
  deviceIdPrefix: 'web-legacy',
  cacheTtlMs: 86_400_000,
  talvoraSiteUrl: '',
  skipVersionCheck: false,
  enableHubAi: true,
  enableHubJournals: false,
  enableHubWhatsNew: true,
  enableQuenzari: true,
  offlineSearchDebug: true,
  offlineContentDebug: true,
};

export const builtInDownloadServer = 'http://localhost:4300/files';
export const makerDomain = 'talvora.example';

/** Site of the clinical reference's publisher: its articles write outside addresses behind it. */
export const referencePublisherUrl = 'https://www.clinical-reference.example';
export const guidePublisherDomain = 'antimicrobial-guide.example';
