import type { Subscription } from 'rxjs';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { type ReadBy, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { getHostConfig } from '../host/HostConfig';
import { type AppAction, dispatch, type Slice, useAppSelector } from '../store/AppState';

declare module '../store/AppState' {
  interface RootState {
    ipLocale: { data?: IpLocale };
  }
}

/** The internet address of this device, and the place that it belongs to. */
const readIpLocale = recordOf({
  ip: text,
  country_code: text,
  country_name: text,
  region_code: text,
  city_name: text,
});
export type IpLocale = ReadBy<typeof readIpLocale>;

const CHANGED = 'IP_LOCALE_DATA_CHANGED';

export const ipLocaleSlice: Slice<{ data?: IpLocale }> = {
  reducer: (state = {}, { type, data }: AppAction) => (type === CHANGED ? (data as { data?: IpLocale }) : state),
};

export const dispatchIPLocaleData = (value: { data?: IpLocale }): void => dispatch(CHANGED, value);

let running: Subscription | undefined;

/**
 * Asks the service which place this device's internet address belongs to. Without an answer the last known place stays.
 */
export function initIPLocaleData(): void {
  running?.unsubscribe();
  running = requestWithRetry(() => ObservableUtils.getV2(`${getHostConfig().accountServiceHost}/iploc`), {
    name: 'initIPLocaleData',
    maxRetryCount: 3,
  }).subscribe({
    next: (answer) => dispatchIPLocaleData({ data: readIpLocale(answer) }),
    error: () => {},
  });
}

export const useIPLocale = (): IpLocale | undefined => useAppSelector((state) => state.ipLocale.data);
