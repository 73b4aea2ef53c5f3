import { AppConstants } from '@/core/constants/AppConstants';

/** On iPhones, the link only opens the authenticator. On other phones, it also hands over the account and its key. */
export const TOTP_iOS_SCHEME = 'totp://';
export const TOTP_ANDROID_SCHEME = 'otpauth://';

export const AUTHENTICATOR_SCHEME = AppConstants.isIos ? TOTP_iOS_SCHEME : TOTP_ANDROID_SCHEME;

const GA_Android_Store = 'https://play.google.com/store/apps/details?id=com.google.android.apps.authenticator2';
const GA_iOS_Store = 'https://apps.apple.com/app/google-authenticator/id388497605';

export const AUTHENTICATOR_STORE = AppConstants.isIos ? GA_iOS_Store : GA_Android_Store;

/** Escapes only the characters that would end a part of the address. Authenticators show all others as they stand. */
const escaped = (text: string): string => text.replace(/[ &#?%]/g, encodeURIComponent);

export const keyLink = (appName: string, account: string, key: string): string =>
  `${TOTP_ANDROID_SCHEME}totp/${escaped(appName)}:${escaped(account)}?secret=${escaped(key)}&issuer=${escaped(appName)}`;
