import { AppConstants } from '@/core/constants/AppConstants';
import { mapOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';

const readEntry = recordOf(
  {
    version_code: number,
    url: text,
    /** The page of the Android store: it wins over the other links. */
    gpurl: text,
    /** By language: "en_url". */
    url_place: mapOf(text),
    /** What is new, by language. */
    content: mapOf(text),
  },
  'version_code',
);
export type VersionEntry = ReadBy<typeof readEntry>;

const readFile = mapOf(readEntry);

type Device = Pick<typeof AppConstants, 'isIos' | 'bundleID'>;

/** What the version file says to this app. One build for iPhones can have an entry of its own. */
export function readVersionFile(file: unknown, { isIos, bundleID }: Device = AppConstants): VersionEntry | undefined {
  const entries = readFile(file);
  return isIos ? (entries?.[`ios_${bundleID}`] ?? entries?.ios) : entries?.android;
}

/** The file's own names of some languages. English stands under "es" for iPhones. */
const NAMES: Record<'ios' | 'android', Record<string, string>> = {
  ios: { en: 'es', ja: 'jp', 'zh-CN': 'zh_hans', 'zh-TW': 'zh_hant' },
  android: { ja: 'jp' },
};

/** What is new, in the app's language or else in English. */
export function releaseNotes({ content = {} }: VersionEntry, locale: string, isIos = AppConstants.isIos): string {
  const name = NAMES[isIos ? 'ios' : 'android'][locale] ?? locale.replace('-', '_').toLowerCase();
  return content[name] || (isIos ? content.es : content.en) || content.en || content.es || '';
}

/** Where the newest version is. */
export function downloadLink({ url, gpurl, url_place }: VersionEntry, locale: string, isIos = AppConstants.isIos) {
  const link = url_place?.[`${locale}_url`] || url_place?.en_url || url || '';
  return isIos ? link : gpurl || link;
}
