import type { Subscription } from 'rxjs';
import { isRecord } from '@/lib/common/isRecord';
import { type ReadBy, type Reader, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { dispatch, type Slice, useAppSelector } from '../store/AppState';
import { fetchConfigFile } from './remoteConfig';

declare module '../store/AppState' {
  interface RootState {
    zorvikAppAdData: HomeGuides | null;
  }
}

const readParams: Reader<object> = (value) => (isRecord(value) ? value : undefined);

const readButton = recordOf({
  title: text,
  action: recordOf({ type: text, page_name: text, params: readParams, url: text, name: text }),
});

const readGuide = recordOf({
  default: recordOf({
    desc: text,
    /** The part of `desc` that is highlighted. */
    highlight: text,
    /** Pictures for the light and the dark theme. */
    img_l: text,
    img_d: text,
    left: readButton,
    right: readButton,
    center: readButton,
  }),
});

/**
 * Guides that invite the user to sign up, to verify their identity and to deposit. A missing guide has its built-in
 * texts.
 */
const readGuides = recordOf({
  home_banner_sign: readGuide,
  home_banner_kyc: readGuide,
  home_banner_deposit: readGuide,
});
export type HomeGuides = ReadBy<typeof readGuides>;

export const updateZorvikAppAdData = 'updateZorvikAppAdData';

export const homeGuideSlice: Slice<HomeGuides | null> = {
  reducer: (state = null, { type, data }) => (type === updateZorvikAppAdData ? (readGuides(data) ?? state) : state),
};

export const useZorvikAppAdData = (): HomeGuides | null => useAppSelector((state) => state.zorvikAppAdData);

const RETRIES = 2;
let running: Subscription | undefined;

export function initZorvikAppAdData(): void {
  running?.unsubscribe();
  running = requestWithRetry(() => fetchConfigFile('/app_home_guide.json'), {
    name: 'initAppAdDataSub$',
    maxRetryCount: RETRIES,
  }).subscribe({ next: (guides) => dispatch(updateZorvikAppAdData, guides), error: () => {} });
}
