import type { Subscription } from 'rxjs';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { getHostConfig } from '../host/HostConfig';
import { type AppAction, dispatch, type Slice, useAppSelector } from '../store/AppState';

declare module '../store/AppState' {
  interface RootState {
    ipLocale: { data?: IpLocale };
  }
}

/** Where the client's address is from. */
export interface IpLocale {
  country_code?: string;
  country_name?: string;
  region_code?: string;
  city_name?: string;
}

const CHANGED = 'IP_LOCALE_DATA_CHANGED';

export const ipLocaleSlice: Slice<{ data?: IpLocale }> = {
  reducer: (state = {}, { type, data }: AppAction) => (type === CHANGED ? (data as { data?: IpLocale }) : state),
};

export const dispatchIPLocaleData = (value: { data?: IpLocale }): void => dispatch(CHANGED, value);

let running: Subscription | undefined;

export function initIPLocaleData(): void {
  running?.unsubscribe();
  running = requestWithRetry(() => ObservableUtils.getV2<IpLocale>(`${getHostConfig().accountServiceHost}/iploc`), {
    name: 'initIPLocaleData',
    maxRetryCount: 3,
  }).subscribe({
    next: (data) => dispatchIPLocaleData({ data }),
    error: () => dispatchIPLocaleData({}),
  });
}

export const useIPLocale = (): IpLocale | undefined => useAppSelector((state) => state.ipLocale.data);
