/*
 * Gives callers one way to ask the device for something, whether a desktop shell or a phone stands
 * behind it. `deviceCall` looks for the shell first and then for a phone, and returns a function
 * in the phone's form, or nothing. In the shell, a method listed in `inShellForm` gets a wrapper
 * that unpacks the options object, and any other is handed over as it is. Nothing runs until the
 * caller uses the returned function.
 */
import { talvoraDownload, type ShellForm } from './desktop-bridge';
import { isDesktopShell, isNativeMobile } from './runtime';
import { TalvoraBooks, type TalvoraBooksPlugin } from './talvora-books';

export type DeviceCallName = Exclude<keyof TalvoraBooksPlugin, 'addListener'>;

/** The desktop shell takes most values one after another. */
const inShellForm: {
  /**
   * Maps over the keys of `ShellForm`, so a method added there without an entry here does not
   * compile.
   */
  [Name in keyof ShellForm]: (
    call: ShellForm[Name],
    options: Parameters<TalvoraBooksPlugin[Name]>[0],
  ) => ReturnType<TalvoraBooksPlugin[Name]>;
} = {
  loadLocalToc: (call, { folderName, parentTocId }) => call(folderName, parentTocId),
  getLocalBookContent: (call, { folderName, topicId }) => call(folderName, topicId),
  getLocalBookAbstracts: (call, { folderName, topicId }) => call(folderName, topicId),
  readOfflineContentCache: (call, { cacheFile }) => call(cacheFile),
  searchLocalBook: (call, { folderName, query }) => call(folderName, query),
  loadLocalSuggestions: (call, { folderName, query }) => call(folderName, query),
  getGenericBookToc: (call, { folderName, parentTocId }) => call(folderName, parentTocId),
  getGenericBookContent: (call, { folderName, contentId }) => call(folderName, contentId),
  getGenericBookOutline: (call, { folderName, contentId }) => call(folderName, contentId),
  searchGenericBook: (call, { folderName, query }) => call(folderName, query),
  loadGenericBookImages: (call, { folderName, imageIds }) => call(folderName, imageIds),
  loadGenericBookThumbs: (call, { folderName, imageIds }) => call(folderName, imageIds),
  // Everything but the folder name becomes the topic: `{ folderName: 'f', id: 1 }` turns into
  // `('f', { id: 1 })`.
  updateLocalTopic: (call, { folderName, ...topic }) => call(folderName, topic),
  resolveLocalBookIcon: (call, { folderName, iconFile = '' }) => call(folderName, iconFile),
  scanLegacyBooksDirectory: (call, { rootPath }) => call(rootPath),
  resolveSanfordToolUrl: async (call, options) => ({ url: await call(options) }),
};

type AnyCall = (...values: unknown[]) => Promise<unknown>;

/**
 * What the device itself can do: the call of the desktop shell or of the phone, in the phone's form. Nothing in a
 * browser, and where a shell does not offer it.
 */
export function deviceCall<Name extends DeviceCallName>(name: Name): TalvoraBooksPlugin[Name] | undefined {
  if (!isDesktopShell()) return isNativeMobile() ? TalvoraBooks[name] : undefined;
  const call = (talvoraDownload() as Partial<Record<string, AnyCall>> | undefined)?.[name];
  const ask = (inShellForm as Partial<Record<string, AnyCall>>)[name];
  // A translation alone is not enough: where the shell lacks the method the result stays
  // undefined.
  return (call && ask ? (options: unknown) => ask(call, options) : call) as TalvoraBooksPlugin[Name] | undefined;
}
