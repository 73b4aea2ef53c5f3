import { AppConstants } from '@/core/constants/AppConstants';
import { mapOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';

const readEntry = recordOf(
  {
    version_code: number,
    url: text,
    /** Page in the Android store. If the file names one, it is used in place of the other links. */
    gpurl: text,
    /** Links to the newest version by language, under names such as "en_url". */
    url_place: mapOf(text),
    /** What is new, by language. */
    content: mapOf(text),
  },
  'version_code',
);
export type VersionEntry = ReadBy<typeof readEntry>;

const readFile = mapOf(readEntry);

type Device = Pick<typeof AppConstants, 'isIos' | 'bundleID'>;

/** Entry of the version file for this app. An iPhone build can have an entry of its own. */
export function readVersionFile(file: unknown, { isIos, bundleID }: Device = AppConstants): VersionEntry | undefined {
  const entries = readFile(file);
  return isIos ? (entries?.[`ios_${bundleID}`] ?? entries?.ios) : entries?.android;
}

/** Names that the version file uses for some languages. For iPhones, English stands under "es". */
const NAMES: Record<'ios' | 'android', Record<string, string>> = {
  ios: { en: 'es', ja: 'jp', 'zh-CN': 'zh_hans', 'zh-TW': 'zh_hant' },
  android: { ja: 'jp' },
};

/** What is new, in the app's language or else in English. */
export function releaseNotes({ content = {} }: VersionEntry, locale: string, isIos = AppConstants.isIos): string {
  const name = NAMES[isIos ? 'ios' : 'android'][locale] ?? locale.replace('-', '_').toLowerCase();
  return content[name] || (isIos ? content.es : content.en) || content.en || content.es || '';
}

/**
 * Link to the newest version: on Android the store's page if there is one, otherwise the link for the app's language.
 */
export function downloadLink({ url, gpurl, url_place }: VersionEntry, locale: string, isIos = AppConstants.isIos) {
  const link = url_place?.[`${locale}_url`] || url_place?.en_url || url || '';
  return isIos ? link : gpurl || link;
}
