/*
 * Decides which languages the app offers, what their text files are called and which one suits the
 * phone. The tables hold the data, and the functions of the exported object only read them, so
 * there is no state and no order of calls. A locale must be a key of the name table to get a file
 * name, while the list for the user also depends on the edition.
 */
import { readLocale } from '@/platform/deviceLocale';
import { isZorvik } from '../constants/edition';

/** Names of the languages in file names and in texts of the services, by locale. */
export const LANGUAGE_LOCALS_MAP = {
  en: 'en',
  'zh-TW': 'zhTW',
  'zh-CN': 'zhCN',
  ko: 'ko',
  ja: 'ja',
  de: 'de',
  es: 'es',
  id: 'id',
  th: 'th',
  fr: 'fr',
  ar: 'ar',
  tr: 'tr',
  se: 'se',
  ro: 'ro',
} as const;
export const LangeLocalsMap = LANGUAGE_LOCALS_MAP;

/**
 * The order matters: an edition other than Zorvik offers only the first two entries.
 */
const LANGUAGE_ITEMS = [
  { key: 'en', title: 'English' },
  { key: 'zh-CN', title: '简体中文' },
  { key: 'zh-TW', title: '繁體中文' },
  { key: 'ko', title: '한국어' },
  { key: 'ja', title: '日本語' },
  { key: 'de', title: 'Deutsch' },
  { key: 'es', title: 'Español' },
  { key: 'id', title: 'Bahasa Indonesia' },
  { key: 'pt', title: 'Português' },
  { key: 'th', title: 'ภาษาไทย' },
  { key: 'fr', title: 'Français' },
  { key: 'vi', title: 'Tiếng Việt' },
  { key: 'ar', title: 'العربية' },
  { key: 'tr', title: 'Türkçe' },
  { key: 'se', title: 'Suomi' },
  { key: 'ro', title: 'Română' },
];

const isLocalSupported = (locale: string): locale is keyof typeof LANGUAGE_LOCALS_MAP => locale in LANGUAGE_LOCALS_MAP;

export const AppLangConfig = {
  isLocalSupported,
  getLocalFileName: (locale: string): string | undefined =>
    isLocalSupported(locale) ? `local.${LANGUAGE_LOCALS_MAP[locale]}` : undefined,
  getSupportLanguageItems: () => (isZorvik() ? LANGUAGE_ITEMS : LANGUAGE_ITEMS.slice(0, 2)),
  getSystemLanguage(): string {
    const { language } = readLocale();
    if (!language.startsWith('zh')) return 'en';
    // "zh", "zh-CN" and "zh-Hans-US" give simplified Chinese; "zh-TW", "zh-HK" and "zh-Hant" give
    // traditional.
    return /^zh(-Hans|-CN|$)/.test(language) ? 'zh-CN' : 'zh-TW';
  },
};
