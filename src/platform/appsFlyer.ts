import { Platform } from 'react-native';
import { firstFrame } from './firstFrame';
import { recordedAppsFlyer } from './recordedKits';

/** What the app needs of the service that tells where an install came from. */
export interface AppsFlyer {
  logEvent(name: string, values: object): void;
  setCustomerUserId(id: string): void;
  setAdditionalData(data: object): void;
}

export interface AppsFlyerOptions {
  /** Without one the calls are recorded. */
  devKey: string;
  /** In Apple's store. */
  appId: string;
  onMediaSource: (source: string) => void;
}

/** What is used of the kit. Its own types come with sources that aren't written for our compiler. */
interface Kit {
  disableAdvertisingIdentifier(isDisabled: boolean): void;
  onInstallConversionData(react: (answer: { data?: { media_source?: string } }) => void): () => void;
  initSdk(options: {
    devKey: string;
    /** Of iPhones alone. */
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
  // Nobody is asked for it. The kit for iPhones is built without it, and without this switch.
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
