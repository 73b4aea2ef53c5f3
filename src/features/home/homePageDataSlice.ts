import type { Slice } from '@/core/store/AppState';

export const TYPE_UPDATE_HOME_NOTIFICATION = 'TYPE_UPDATE_HOME_NOTIFICATION';

/** What HOME was told, by name. */
export interface HomePageData {
  isInitial: boolean;
  [member: string]: unknown;
}

declare module '@/core/store/AppState' {
  interface RootState {
    homePageData: HomePageData;
  }
}

/** An action brings only what has changed. The start loads this file: it stays small. */
export const homePageDataSlice: Slice<HomePageData> = {
  reducer: (state = { isInitial: false }, { type, data }) =>
    type === TYPE_UPDATE_HOME_NOTIFICATION ? { ...state, ...(data as Partial<HomePageData>) } : state,
};
