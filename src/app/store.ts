import { applyMiddleware, combineReducers, legacy_createStore, type Reducer } from 'redux';
import { combineEpics, createEpicMiddleware } from 'redux-observable';
import { kycDataMiddleware } from '@/core/account/kycData';
import { LocaleDataStore } from '@/core/i18n/localeSlice';
import { type AppAction, type AppStore, type RootState, type Slice, sliceEffects } from '@/core/store/AppState';
import { coreSlices } from '@/core/store/coreSlices';
import { dualPermissionSlice } from '@/features/dual/plans/permissionSlice';
import { homePageDataSlice } from '@/features/home/homePageDataSlice';

/** All slices of the store. A feature that keeps something in the store adds its slice here. */
const slices: { [K in keyof RootState]: Slice<RootState[K]> } = {
  ...coreSlices,
  dualPermission: dualPermissionSlice,
  homePageData: homePageDataSlice,
};

const epics = combineEpics(LocaleDataStore.epic);

/** Makes the store and starts its epics. Called once in a run. */
export function getStore(): AppStore {
  const reducers = Object.fromEntries(Object.entries(slices).map(([key, slice]) => [key, slice.reducer]));
  const epicMiddleware = createEpicMiddleware<AppAction, AppAction, RootState>();
  const store = legacy_createStore(
    combineReducers(reducers) as unknown as Reducer<RootState, AppAction>,
    applyMiddleware(epicMiddleware, kycDataMiddleware, sliceEffects(slices)),
  );
  epicMiddleware.run(epics);
  return store;
}
