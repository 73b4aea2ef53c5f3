import type { Epic } from 'redux-observable';
import { filter, forkJoin, map, switchMap, tap } from 'rxjs';
import { mapOf, number, recordOf, text } from '@/lib/common/readers';
import type { Messages } from '@/locales/en';
import { translations } from '@/locales/translations';
import { setSystemLanguage } from '@/platform/appearance';
import { fetchConfigFile } from '../config/remoteConfig';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';
import { type AppAction, AppState, dispatch, type RootState, type Slice } from '../store/AppState';
import { texts } from './texts';
import { LANGUAGE_CHANGED } from './translate';

declare module '../store/AppState' {
  interface RootState {
    localeData: LocaleData;
  }
}

export interface LocaleData {
  locale: string;
  /** Texts that replace the built-in English ones: a translation, and texts of the configuration host. */
  message: Messages;
}

const readRemoteFile = recordOf({ upAt: number, messages: mapOf(text) }, 'messages');

const REFRESH = 'refresh_app_language';

/**
 * Loads the texts of a language. A language without a translation becomes English. One whose translation fails to load
 * shows English texts until the next start.
 */
export async function createAppLangInfo(locale: string): Promise<LocaleData> {
  const load = translations[locale];
  return load ? { locale, message: await load().catch(() => ({})) } : { locale: 'en', message: {} };
}

const slice: Slice<LocaleData> = {
  reducer: (state = { locale: 'en', message: {} }, { type, data }: AppAction) =>
    type === LANGUAGE_CHANGED && data ? (data as LocaleData) : state,
  afterUpdate: ({ next, previous }) => {
    if (next.locale !== previous.locale) setSystemLanguage(next.locale);
  },
};

const cacheKey = (locale: string): string => `REMOTE_LOCALE_DATA_CACHE_PREFIX_KEY_${locale.toUpperCase()}`;

/** Adds the configuration host's texts for a language, if the app still uses that language. Never fails. */
export function updateLocaleMessagesFromRemote(locale: string): void {
  fetchConfigFile(`/statics/app/locales/${locale}.json`, { t: Date.now() }).subscribe({
    next: (answer) => {
      const file = readRemoteFile(answer);
      if (!file) return;
      const { messages } = file;
      const { message, locale: current } = AppState.getState().localeData;
      // The app gets a new table of texts only when a text has changed, since each new table draws the whole app again.
      const hasNews = Object.keys(messages).some((key) => messages[key] !== (message[key] ?? texts[key]));
      if (current === locale && hasNews) dispatch(LANGUAGE_CHANGED, { locale, message: { ...message, ...messages } });
      void LocalStorageManager.setObject(cacheKey(locale), file);
    },
    error: () => {},
  });
}

const epic: Epic<AppAction, AppAction, RootState> = (actions) =>
  actions.pipe(
    filter(({ type }) => type === REFRESH),
    map(({ data }) => data as string),
    // When the user chooses twice quickly, the later choice counts.
    switchMap((locale) => {
      void LocalStorageManager.set(LocalStorageKey.KEY_SETTING_LANGUAGE, locale);
      const cached = LocalStorageManager.getObject(cacheKey(locale), { messages: {} }, readRemoteFile);
      return forkJoin([cached, createAppLangInfo(locale)]).pipe(
        map(([{ messages }, builtIn]) => ({
          type: LANGUAGE_CHANGED,
          data: { ...builtIn, message: { ...builtIn.message, ...messages } },
        })),
        // Runs after the app has changed to the language: texts for any other language are only stored.
        tap({ complete: () => setTimeout(() => updateLocaleMessagesFromRemote(locale)) }),
      );
    }),
  );

export const LocaleDataStore = {
  slice,
  epic,
  availableActions: { updateAppLanguage: (locale: string): void => dispatch(REFRESH, locale) },
};
