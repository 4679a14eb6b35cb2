/** What the guide is asked: the server's path, and the method of the phone's plug-in and the desktop shell. */
export const sanfordCalls = {
  status: ['status', 'getSanfordGuideStatus'],
  home: ['home', 'getSanfordHomeScreen'],
  announcements: ['announcements', 'getSanfordAnnouncements'],
  navigation: ['navigation', 'getSanfordNavigation'],
  search: ['search', 'searchSanfordContent'],
  content: ['content', 'getSanfordRenderedContent'],
} as const;

export type SanfordRequest = keyof typeof sanfordCalls;
