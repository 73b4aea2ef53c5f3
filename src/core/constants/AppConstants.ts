import { Appearance, Dimensions, Platform, StatusBar } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { readDevice } from '@/platform/device';
import { APP_STORE_IDS, BUILD_COMMIT, CHANNEL, COMMUNITY_CHAT_URL, RECAPTCHA_SITE_KEYS, USE_BETA } from '../settings';
import { PRODUCT } from './edition';

const device = readDevice();
const isIos = Platform.OS === 'ios';
const insets = initialWindowMetrics?.insets ?? { top: 0, bottom: 0 };
const { width, height } = Dimensions.get('window');

/**
 * Constants of platform, device and build, read once. Screens that must follow a turned phone ask the runtime instead.
 */
export const AppConstants = {
  debug: false,
  isIos,
  /** True in the browser too: it counts as Android wherever Android and iOS differ. */
  isAndroid: !isIos,
  isWeb: Platform.OS === 'web',
  os: isIos ? 'ios' : 'android',
  screenWidth: width,
  screenHeight: height,
  statusBarHeight: isIos ? insets.top : (StatusBar.currentHeight ?? 0),
  safeTop: insets.top,
  safeBottom: insets.bottom,
  bottomOffset: insets.bottom + 20,
  NavigatorBarHeight: 55,
  NavigatorTopBarHeight: 50,
  bold: '500' as const,
  bold_600: '600' as const,
  bold_700: '700' as const,
  bold_800: '800' as const,
  /** The build number, by which versions are compared. The user sees `versionName`. */
  version: device.build,
  versionName: device.version,
  deviceId: device.deviceId,
  commitId: BUILD_COMMIT,
  channel: CHANNEL,
  bundleID: isIos ? device.packageName : 'android',
  pkg: device.packageName,
  supportSystemTheme: Appearance.getColorScheme() !== null,
  region: device.region,
  sys_lang: device.language,
  os_api: device.osApi,
  model: device.model,
  brand: device.brand,
  useBetaApi: USE_BETA,
  tzName: '',
  /**
   * Seconds east of Greenwich, worked out at each read: summer time and travelling change them while the app is open.
   */
  get tzOffset(): number {
    return -60 * new Date().getTimezoneOffset();
  },
  isProductUS: PRODUCT === 'zorvik_us',
  iosId: APP_STORE_IDS.ios,
  androidId: APP_STORE_IDS.android,
  gpURL: `https://play.google.com/store/apps/details?id=${APP_STORE_IDS.android}`,
  kakaoUrl: COMMUNITY_CHAT_URL,
  usdCoins: ['USD', 'BUSD', 'USDC'],
  /** The app's language; English until the user's choice is read. */
  locale: 'en',
  /** Name that the fingerprint service gave this device; empty until it has answered. */
  deviceFpdId: '',
  setFpdId(id: string): void {
    AppConstants.deviceFpdId = id;
  },
  getRecaptchaSiteKey: (): string => (isIos ? RECAPTCHA_SITE_KEYS.ios : RECAPTCHA_SITE_KEYS.android),
};
