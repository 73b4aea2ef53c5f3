import { Platform } from 'react-native';
import { TEST_EARLIER_HOST } from '@/lib/trade/wireExports';
import { developmentHost } from '@/platform/developmentHost';

// An export writes the values of the environment into the code. It only finds them under their full literal names.

/** The test build talks to the sandbox exchange and holds the developer's pages. */
export const USE_BETA = process.env.EXPO_PUBLIC_USE_BETA === '1';

/** Hosts of the production services by kind: for accounts of the first edition, and of the second. */
export const PRODUCTION_HOSTS = {
  web: [process.env.EXPO_PUBLIC_HOST_WEB_V1, process.env.EXPO_PUBLIC_HOST_WEB_V2],
  accounts: [process.env.EXPO_PUBLIC_HOST_ACCOUNTS_V1, process.env.EXPO_PUBLIC_HOST_ACCOUNTS_V2],
  accountsWeb: [process.env.EXPO_PUBLIC_HOST_ACCOUNTS_WEB_V1, process.env.EXPO_PUBLIC_HOST_ACCOUNTS_WEB_V2],
  api: [process.env.EXPO_PUBLIC_HOST_API_V1, process.env.EXPO_PUBLIC_HOST_API_V2],
  notification: [process.env.EXPO_PUBLIC_HOST_NOTIFICATION_V1, process.env.EXPO_PUBLIC_HOST_NOTIFICATION_V2],
  config: [process.env.EXPO_PUBLIC_HOST_CONFIG, process.env.EXPO_PUBLIC_HOST_CONFIG],
  avatar: [process.env.EXPO_PUBLIC_HOST_AVATAR_V1, process.env.EXPO_PUBLIC_HOST_AVATAR_V2],
  stream: [process.env.EXPO_PUBLIC_HOST_STREAM_V1, process.env.EXPO_PUBLIC_HOST_STREAM_V2],
  postImage: [process.env.EXPO_PUBLIC_HOST_POST_IMAGE_V1, process.env.EXPO_PUBLIC_HOST_POST_IMAGE_V2],
  share: [undefined, process.env.EXPO_PUBLIC_HOST_SHARE_V2],
} as const;

/** Address of our website for users in China, where the usual address may not work. */
export const WEB_MIRROR_HOST = process.env.EXPO_PUBLIC_WEB_MIRROR ?? '';

/** Hosts of the links that open the app, separated by commas. `scripts/withAppLinks.cjs` reads this setting too. */
export const APP_LINK_HOSTS: readonly string[] = (process.env.EXPO_PUBLIC_APP_LINK_HOSTS ?? '')
  .split(',')
  .filter(Boolean);

export type HostKind = keyof typeof PRODUCTION_HOSTS;

/**
 * Address of the sandbox exchange. The sandbox serves an exported page itself; beside the development server it has a
 * port of its own on the same machine.
 */
export function sandboxOrigin(): string {
  const port = process.env.EXPO_PUBLIC_SANDBOX_PORT;
  return port ? `http://${developmentHost()}:${port}` : window.location.origin;
}

// The sandbox's keys stay out of the production build: only this literal form lets an export leave them out.
const testKeys: typeof import('@/lib/common/wireTestKeys') | undefined =
  process.env.EXPO_PUBLIC_USE_BETA === '1' ? require('@/lib/common/wireTestKeys') : undefined;

/** Encrypts data that only the trading services may read. */
export const TRADE_RSA_PUBLIC_KEY = testKeys?.TEST_TRADING_KEY ?? process.env.EXPO_PUBLIC_TRADE_RSA_PUBLIC_KEY ?? '';

/** Encrypts data that only the account service may read. */
export const ACCOUNT_RSA_PUBLIC_KEY =
  testKeys?.TEST_ACCOUNT_KEY ?? process.env.EXPO_PUBLIC_ACCOUNT_RSA_PUBLIC_KEY ?? '';

export const RECAPTCHA_SITE_KEYS = {
  android: process.env.EXPO_PUBLIC_RECAPTCHA_ANDROID ?? '',
  ios: process.env.EXPO_PUBLIC_RECAPTCHA_IOS ?? '',
};

/**
 * Web script of the vendor whose puzzles tell people from machines. Without it, a step that asks for a puzzle fails.
 */
export const PUZZLE_SCRIPT_URL = process.env.EXPO_PUBLIC_PUZZLE_SCRIPT_URL ?? '';

/** The outside service that compares the prices of other sellers of a coin, and its public pages. */
export const priceComparison = () => ({
  host: testKeys
    ? sandboxOrigin() + testKeys.TEST_COMPARISON.path
    : (process.env.EXPO_PUBLIC_PRICE_COMPARISON_HOST ?? ''),
  token: testKeys?.TEST_COMPARISON.token ?? process.env.EXPO_PUBLIC_PRICE_COMPARISON_TOKEN ?? '',
  site: process.env.EXPO_PUBLIC_PRICE_COMPARISON_SITE ?? '',
});

/** Addresses that get the crash reports of each platform. */
export const CRASH_REPORT_ENDPOINTS = {
  android: process.env.EXPO_PUBLIC_SENTRY_ANDROID ?? '',
  ios: process.env.EXPO_PUBLIC_SENTRY_IOS ?? '',
};

/** Keys of the services that get events and profiles. */
export const REPORT_KEYS = {
  appsFlyer: process.env.EXPO_PUBLIC_APPSFLYER_KEY ?? '',
  mixpanel: process.env.EXPO_PUBLIC_MIXPANEL_TOKEN ?? '',
};

/**
 * Whether the build for this phone includes the file of the app's Firebase project. Without it the phone gets no
 * messages, and reports no request times or events to Firebase.
 */
export const FIREBASE_IS_SET_UP = Boolean(
  Platform.OS === 'ios' ? process.env.EXPO_PUBLIC_FIREBASE_IOS : process.env.EXPO_PUBLIC_FIREBASE_ANDROID,
);

/** Ids of the app's Google project, for the window of Google's sign-in. */
export const GOOGLE_CLIENT_IDS = {
  web: process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID ?? '',
  ios: process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID ?? '',
};

export const APP_STORE_IDS = {
  ios: process.env.EXPO_PUBLIC_IOS_STORE_ID ?? '',
  android: process.env.EXPO_PUBLIC_ANDROID_STORE_ID ?? 'com.zorvik.us',
};

/** Host of the first edition's services. They hold the earlier transactions of accounts that moved to this edition. */
export const earlierWalletHost = (): string =>
  process.env.EXPO_PUBLIC_HOST_EARLIER_WALLET ?? (USE_BETA ? sandboxOrigin() + TEST_EARLIER_HOST : '');

/** Email address where institutions apply for an account. Without it, the sign-up doesn't offer them one. */
export const COMPLIANCE_EMAIL = process.env.EXPO_PUBLIC_COMPLIANCE_EMAIL ?? (USE_BETA ? 'compliance@zorvik.test' : '');

/** Script of the identity vendor for web pages. The vendor's kit for phones comes with the app and needs no key. */
export const identityScriptUrl = (): string =>
  process.env.EXPO_PUBLIC_IDENTITY_SCRIPT_URL ?? (USE_BETA ? `${sandboxOrigin()}/identity-vendor/web-sdk.js` : '');

/** Email address that users write to when the app can't help them any further. */
export const SUPPORT_EMAIL = process.env.EXPO_PUBLIC_SUPPORT_EMAIL ?? (USE_BETA ? 'support@zorvik.test' : '');

/** Terms that the processor of payments from linked bank accounts asks the user to accept. */
export const processorPages = () => ({
  terms: process.env.EXPO_PUBLIC_PROCESSOR_TERMS_URL ?? (USE_BETA ? sandboxOrigin() : ''),
  privacy: process.env.EXPO_PUBLIC_PROCESSOR_PRIVACY_URL ?? (USE_BETA ? sandboxOrigin() : ''),
});

/** Address of the help centre. Without it, the links made from it are left out. */
export const helpCentreUrl = (): string => process.env.EXPO_PUBLIC_HELP_CENTRE_URL ?? (USE_BETA ? sandboxOrigin() : '');

const article = (name: string, url: string | undefined): string =>
  url ?? (USE_BETA ? `${sandboxOrigin()}/articles/LOCALE/${name}` : '');

/**
 * Articles of the help centre. "LOCALE" in an address stands for the reader's language. An article without an address
 * isn't linked.
 */
export const articles = () => ({
  rebatePairs: article('rebate-pairs', process.env.EXPO_PUBLIC_ARTICLE_REBATE_PAIRS),
  vipDiscounts: article('vip-discounts', process.env.EXPO_PUBLIC_ARTICLE_VIP_DISCOUNTS),
  vipStandard: article('vip-standard', process.env.EXPO_PUBLIC_ARTICLE_VIP_STANDARD),
  makerStandard: article('maker-standard', process.env.EXPO_PUBLIC_ARTICLE_MAKER_STANDARD),
  leveragedTokens: article('leveraged-tokens', process.env.EXPO_PUBLIC_ARTICLE_LEVERAGED_TOKENS),
  tokenMerges: article('token-merges', process.env.EXPO_PUBLIC_ARTICLE_TOKEN_MERGES),
});

/** Page of our website where users talk to support. Without it, they are offered an email. */
export const supportChatUrl = (): string =>
  process.env.EXPO_PUBLIC_SUPPORT_CHAT_URL ?? (USE_BETA ? `${sandboxOrigin()}/support-chat` : '');

const community = (name: string, url: string | undefined): string =>
  url ?? (USE_BETA ? `${sandboxOrigin()}/community/${name}` : '');

/** Pages of the app's communities, and the board for users' wishes. A page without an address isn't shown. */
export const communityLinks = () => ({
  telegram: community('telegram', process.env.EXPO_PUBLIC_TELEGRAM_URL),
  discord: community('discord', process.env.EXPO_PUBLIC_DISCORD_URL),
  twitter: community('twitter', process.env.EXPO_PUBLIC_TWITTER_URL),
  facebook: community('facebook', process.env.EXPO_PUBLIC_FACEBOOK_URL),
  feedback: community('feedback', process.env.EXPO_PUBLIC_FEEDBACK_URL),
});

/** Page where users book a call that explains the bots. Without it, the app doesn't offer the call. */
export const LEARN_CALL_URL = process.env.EXPO_PUBLIC_LEARN_CALL_URL ?? '';

/** Pages of another exchange about the rates of futures. */
export const futuresSites = () => ({
  global: process.env.EXPO_PUBLIC_FUTURES_SITE ?? (USE_BETA ? sandboxOrigin() : ''),
  china: process.env.EXPO_PUBLIC_FUTURES_SITE_CHINA ?? (USE_BETA ? sandboxOrigin() : ''),
});

/** The video that explains Grid Bots. Without it, no form offers one. */
export const GRID_VIDEO_ID = process.env.EXPO_PUBLIC_GRID_VIDEO_ID ?? '';

export const COMMUNITY_CHAT_URL = process.env.EXPO_PUBLIC_COMMUNITY_CHAT_URL ?? '';

/** The store that this build is for. "gp" is Android's store, where users can rate the app. */
export const CHANNEL = process.env.EXPO_PUBLIC_CHANNEL ?? (USE_BETA ? 'gp' : '');

export const BUILD_COMMIT = process.env.EXPO_PUBLIC_COMMIT ?? 'unknown';

/**
 * Parts of titles: published portfolios with these words in their title are offered beside the usual ones.
 * `firstEdition` is for accounts of the first edition only.
 */
export const REBALANCE_INDEX_TITLES = {
  all: process.env.EXPO_PUBLIC_REBALANCE_INDEX_TITLE ?? '',
  firstEdition: process.env.EXPO_PUBLIC_REBALANCE_INDEX_TITLE_V1 ?? '',
};

/** Support that ends plans of dual investments. Without a phone number, users write an email. */
export const DUAL_PLAN_SUPPORT = {
  phone886: process.env.EXPO_PUBLIC_DUAL_REDEEM_SUPPORT_PHONE_886 ?? '',
  phone: process.env.EXPO_PUBLIC_DUAL_REDEEM_SUPPORT_PHONE_OTHER ?? '',
  email: process.env.EXPO_PUBLIC_DUAL_REDEEM_SUPPORT_EMAIL ?? SUPPORT_EMAIL,
};

/**
 * User id of the expert who writes about plans of dual investments each day. Without one, no link to an expert is
 * shown.
 */
export const dailyCheckExpert = (locale: string): string =>
  locale.startsWith('zh')
    ? (process.env.EXPO_PUBLIC_DUAL_DAILY_CHECK_KOL_ID_ZH ?? '')
    : (process.env.EXPO_PUBLIC_DUAL_DAILY_CHECK_KOL_ID_OTHER ?? (USE_BETA ? '90000001' : ''));
