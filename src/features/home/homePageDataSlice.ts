import type { Slice } from '@/core/store/AppState';

export const TYPE_UPDATE_HOME_NOTIFICATION = 'TYPE_UPDATE_HOME_NOTIFICATION';

/** Data that the home tab was given, by name. */
export interface HomePageData {
  isInitial: boolean;
  [member: string]: unknown;
}

declare module '@/core/store/AppState' {
  interface RootState {
    homePageData: HomePageData;
  }
}

/** Each action brings only the data that has changed. The app loads this file at its start, so it stays small. */
export const homePageDataSlice: Slice<HomePageData> = {
  reducer: (state = { isInitial: false }, { type, data }) =>
    type === TYPE_UPDATE_HOME_NOTIFICATION ? { ...state, ...(data as Partial<HomePageData>) } : state,
};
