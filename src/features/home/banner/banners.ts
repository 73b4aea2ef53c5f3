import { map, type Observable } from 'rxjs';
import { fetchConfigFile } from '@/core/config/remoteConfig';
import { getHostConfig } from '@/core/host/HostConfig';
import { getCDN } from '@/lib/common/ObservableUtils';
import { anything, expecting, flag, listOf, mapOf, number, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';

const RETRIES = 2;

const readBanner = recordOf(
  {
    /** URL of the banner's picture. */
    image: text,
    /** Where the banner leads: the first of `route`, `app`, `ytbVideo` and `link` that is there. */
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
    /** Banner for each language, under names such as "en_US". */
    info: mapOf(readBanner),
    displayRules: anything,
    requireLogin: flag,
    requireKYC: flag,
  },
  'id',
);
export type BannerEntry = ReadBy<typeof readEntry>;

const readEntries = listOf(readEntry);

const PATH = '/statics/app/banner/app_banner_v2.json';

export const readBannerFile = recordOf(
  {
    /** Seconds from one banner to the next. */
    delay: number,
    data: readEntries,
  },
  'data',
);
export type BannerFile = ReadBy<typeof readBannerFile>;

/** Loads the whole file: `delay` stands beside `data`, where other files have nothing of use. */
export const fetchBannerFile = (): Observable<BannerFile> =>
  getCDN(getHostConfig().configHost + PATH, { 'Cache-Control': 'no-cache' }).pipe(map(expecting(readBannerFile)));

export const fetchBanners = (): Observable<BannerEntry[]> =>
  requestWithRetry(() => fetchConfigFile(PATH), {
    name: 'home banners',
    maxRetryCount: RETRIES,
  }).pipe(map(expecting(readEntries)));

/** Banner that an entry shows in a language such as "en" or "en-US". */
export const bannerOf = ({ info }: BannerEntry, locale: string): Banner | undefined => info?.[locale.replace('-', '_')];
