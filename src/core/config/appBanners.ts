import { isRecord } from '@/lib/common/isRecord';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { dispatch, type Slice, useAppSelector } from '../store/AppState';
import { fetchConfigFile } from './remoteConfig';

declare module '../store/AppState' {
  interface RootState {
    appAd: AppBanners;
  }
}

interface AppBanners {
  /** Banners as the configuration host sends them, unchecked: the components that show them read them. */
  adList: readonly unknown[];
  /** When the user last closed the advertisement, in milliseconds. */
  closeAdTimestamp: number;
}

const LISTED = 'refresh_app_ad_result';
const CLOSED = 'close_app_ad';
const RETRIES = 2;

const slice: Slice<AppBanners> = {
  reducer: (state = { adList: [], closeAdTimestamp: 0 }, { type, data }) => {
    if (type === LISTED && Array.isArray(data)) return { ...state, adList: data };
    if (type === CLOSED && typeof data === 'number' && data > 0) return { ...state, closeAdTimestamp: data };
    return state;
  },
};

/**
 * Reads the list of banners. Until the file has come, the list of the last run may be shown; a file without a list
 * clears the stored one.
 */
function refreshAd(): void {
  requestWithRetry(() => fetchConfigFile('/zorvik_us_banner_config.json'), {
    name: 'app banners',
    maxRetryCount: RETRIES,
  }).subscribe({
    next: (file) => {
      const list = isRecord(file) ? file.zorvik_banner3 : undefined;
      void LocalStorageManager.setObject(LocalStorageKey.KEY_APP_NEW_AD_TYPE, list);
      dispatch(LISTED, list);
    },
    error: () => {},
  });
}

/** Banners of the app, and whether the user has closed them. */
export const AppAdStore = {
  slice,
  init(): void {
    LocalStorageManager.getObject<unknown>(LocalStorageKey.KEY_APP_NEW_AD_TYPE, null).subscribe((list) => {
      dispatch(LISTED, list);
      refreshAd();
    });
    LocalStorageManager.get(LocalStorageKey.CLOSE_APP_AD_TIMESTAMP).subscribe((time) => dispatch(CLOSED, Number(time)));
  },
  availableActions: {
    refreshAd,
    closeAd(): void {
      const now = Date.now();
      void LocalStorageManager.set(LocalStorageKey.CLOSE_APP_AD_TIMESTAMP, String(now));
      dispatch(CLOSED, now);
    },
  },
};

export const useAppBanners = (): AppBanners => useAppSelector((state) => state.appAd);
