import { Platform } from 'react-native';
import { firstFrame } from './firstFrame';
import { recordedAppsFlyer } from './recordedKits';

/** Calls that the app makes to AppsFlyer, the service that tells where an install came from. */
export interface AppsFlyer {
  logEvent(name: string, values: object): void;
  setCustomerUserId(id: string): void;
  setAdditionalData(data: object): void;
}

export interface AppsFlyerOptions {
  /** Key of the app's account. Without one the calls are only recorded. */
  devKey: string;
  /** Id of the app in Apple's store. */
  appId: string;
  onMediaSource: (source: string) => void;
}

/**
 * Functions of AppsFlyer's kit that the app uses. The kit's own types come with sources that our compiler doesn't take.
 */
interface Kit {
  disableAdvertisingIdentifier(isDisabled: boolean): void;
  onInstallConversionData(react: (answer: { data?: { media_source?: string } }) => void): () => void;
  initSdk(options: {
    devKey: string;
    /** Needed on iPhones only. */
    appId?: string;
    isDebug: boolean;
    onInstallConversionDataListener: boolean;
  }): Promise<string>;
  logEvent(name: string, values: object): Promise<string>;
  setCustomerUserId(id: string): void;
  setAdditionalData(data: object): void;
}

export async function startAppsFlyer({ devKey, appId, onMediaSource }: AppsFlyerOptions): Promise<AppsFlyer> {
  if (!devKey) return recordedAppsFlyer;
  await firstFrame;
  const kit: Kit = require('react-native-appsflyer').default;
  // The app asks nobody for the advertising id. On iPhones the kit is built without it, and has no such switch.
  if (Platform.OS === 'android') kit.disableAdvertisingIdentifier(true);
  kit.onInstallConversionData(({ data }) => {
    if (data?.media_source) onMediaSource(data.media_source);
  });
  await kit.initSdk({
    devKey,
    appId: Platform.OS === 'ios' ? appId : undefined,
    isDebug: false,
    onInstallConversionDataListener: true,
  });
  return {
    logEvent: (name, values) => void kit.logEvent(name, values).catch(() => {}),
    setCustomerUserId: (id) => kit.setCustomerUserId(id),
    setAdditionalData: (data) => kit.setAdditionalData(data),
  };
}
