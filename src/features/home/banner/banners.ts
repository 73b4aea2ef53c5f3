import { map, type Observable } from 'rxjs';
import { fetchConfigFile } from '@/core/config/remoteConfig';
import { anything, expecting, flag, listOf, mapOf, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';

const RETRIES = 2;

const readBanner = recordOf(
  {
    /** The picture's address. */
    image: text,
    /** Where it leads: the first of these that is there. */
    route: anything,
    app: text,
    ytbVideo: recordOf({ id: text, title: text }, 'id'),
    link: text,
    /** "webview" or "browser". */
    linkType: text,
  },
  'image',
);
export type Banner = ReadBy<typeof readBanner>;

const readEntry = recordOf(
  {
    id: text,
    /** By language. */
    info: mapOf(readBanner),
    displayRules: anything,
    requireLogin: flag,
    requireKYC: flag,
  },
  'id',
);
export type BannerEntry = ReadBy<typeof readEntry>;

const readEntries = listOf(readEntry);

export const fetchBanners = (): Observable<BannerEntry[]> =>
  requestWithRetry(() => fetchConfigFile('/statics/app/banner/app_banner_v2.json'), {
    name: 'home banners',
    maxRetryCount: RETRIES,
  }).pipe(map(expecting(readEntries)));

/** What an entry shows in a language such as "en" or "en-US". */
export const bannerOf = ({ info }: BannerEntry, locale: string): Banner | undefined => info?.[locale.replace('-', '_')];
