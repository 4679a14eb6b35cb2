/** Settings fixed at build time. Origins of the service stand here and nowhere else. */
export const environment = {
  production: true,
  apiBaseUrl: 'https://api.talvora.example',
  appVersion: '7.1.238',
  deviceIdPrefix: 'web-legacy',
  cacheTtlMs: 86_400_000,
  talvoraSiteUrl: 'https://www.talvora.example',
  skipVersionCheck: false,
  enableHubAi: true,
  enableHubJournals: false,
  enableHubWhatsNew: true,
  enableQuenzari: true,
  offlineSearchDebug: true,
  offlineContentDebug: true,
};

/** Where packages, book icons and videos come from until the server names another place. */
export const builtInDownloadServer = 'https://downloads.talvora.example';

/** Registered domain of the API server: hosts below it count as ours. */
export const makerDomain = 'talvora.example';

/** Site of the clinical reference's publisher: its articles write outside addresses behind it. */
export const referencePublisherUrl = 'https://www.clinical-reference.example';

/** Domain of the antimicrobial guide's publisher: links to it mean pages of the guide itself, not the web. */
export const guidePublisherDomain = 'antimicrobial-guide.example';
