/*
 * Keeps the current theme in the app's store and carries each change to the system and to storage.
 * `initThemeData` reads the stored settings and dispatches the first theme; later changes dispatch
 * only a name or a flag, from which the reducer builds a new theme. `afterUpdate` then compares
 * the old and the new object to see what has to be painted and stored.
 */
import { Appearance } from 'react-native';
import { combineLatest, filter, skip } from 'rxjs';
import { paintSystem } from '@/platform/appearance';
import { AppConstants } from '../constants/AppConstants';
import { PageFocusManager } from '../PageFocusManager';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { type AppAction, AppState, dispatch, type Slice } from '../store/AppState';
import { createThemeData, type Theme } from './createThemeData';
import { ThemeName } from './ZorvikTheme';

declare module '../store/AppState' {
  interface RootState {
    theme: Theme;
  }
}

const INIT = 'type_theme_init_theme';
const CHANGE = 'type_theme_change_theme';
const REVERSE = 'type_theme_reverse_ticker';

/**
 * The store holds this theme until the settings have been read.
 */
const initial = createThemeData(ThemeName.light, false);

function reducer(state: Theme = initial, { type, data }: AppAction): Theme {
  let { name, reversed } = state;
  if (type === INIT) ({ name, reversed } = data as Theme);
  else if (type === CHANGE) name = data as ThemeName;
  else if (type === REVERSE) reversed = data as boolean;
  // Returning the same object is how the rest learns that nothing changed: `afterUpdate` compares
  // by identity, and styles are cached by theme object. Actions of other slices end here too.
  if (name === state.name && reversed === state.reversed) return state;
  return type === INIT ? (data as Theme) : createThemeData(name, reversed);
}

export const themeSlice: Slice<Theme> = {
  reducer,
  afterUpdate: ({ action, next, previous }) => {
    // At the start the system doesn't have the theme's colours yet, even when the app keeps its first theme.
    if (action.type === INIT || next !== previous) paintSystem(next.bg, next.isDark);
    if (next === previous) return;
    // A name that comes from the system passes through `CHANGE` as well, so it is stored like a
    // chosen one. `INIT` stores nothing, as its values were just read.
    if (action.type === CHANGE) void LocalStorageManager.set(LocalStorageKey.KEY_SETTING_THEME_NAME, next.name);
    if (action.type === REVERSE) {
      void LocalStorageManager.setObject(LocalStorageKey.KEY_SETTING_THEME_TICKER_REVERSED, next.reversed);
    }
  },
};

export const setTheme = (name: ThemeName): void => dispatch(CHANGE, name);
export const setTickerReversed = (reversed: boolean): void => dispatch(REVERSE, reversed);

export const getSystemTheme = (): ThemeName =>
  Appearance.getColorScheme() === 'dark' ? ThemeName.dark : ThemeName.light;

/**
 * Turns the system's theme on or off. When it is turned off, the theme on the screen is stored as the user's own
 * choice.
 */
export function followSystemTheme(follow: boolean): void {
  void LocalStorageManager.setThemeFollowSystem(follow);
  // The second branch writes directly, because setting the name that is already current would
  // leave the state as it is, and `afterUpdate` would store nothing.
  if (follow) setTheme(getSystemTheme());
  else void LocalStorageManager.set(LocalStorageKey.KEY_SETTING_THEME_NAME, AppState.getState().theme.name);
}

export function updateSystemTheme(name: ThemeName): void {
  LocalStorageManager.getThemeFollowSystem().subscribe((follow) => {
    if (follow && AppConstants.supportSystemTheme) setTheme(name);
  });
}

/**
 * Sets the stored theme, or the system's theme if the user follows it. From then on the app changes with the system.
 */
export function initThemeData(): void {
  // `combineLatest` waits until all three settings have arrived, so no theme is built from only
  // some of them.
  combineLatest([
    LocalStorageManager.getThemeFollowSystem(),
    LocalStorageManager.get(LocalStorageKey.KEY_SETTING_THEME_NAME),
    LocalStorageManager.getObject(LocalStorageKey.KEY_SETTING_THEME_TICKER_REVERSED, false),
  ]).subscribe(([follow, stored, reversed]) => {
    // Anything but `dark` counts as light, also when nothing was stored.
    const chosen = stored === ThemeName.dark ? ThemeName.dark : ThemeName.light;
    const name = follow && AppConstants.supportSystemTheme ? getSystemTheme() : chosen;
    dispatch(INIT, createThemeData(name, reversed === true));
  });
  const focus = PageFocusManager.instance;
  Appearance.addChangeListener(() => {
    if (focus.getPageFocusValue()) updateSystemTheme(getSystemTheme());
  });
  // Changes that the listener above ignored while the app wasn't in front are caught up here, when
  // focus returns. The first value is skipped, as it isn't a return.
  const returns = focus.getPageFocusObservable().pipe(skip(1), filter(Boolean));
  returns.subscribe(() => updateSystemTheme(getSystemTheme()));
}
