import { recorder } from './reportRecord';

/** What the app needs of the service that tells where an install came from. */
export interface AppsFlyer {
  logEvent(name: string, values: object): void;
  setCustomerUserId(id: string): void;
  setAdditionalData(data: object): void;
}

export interface AppsFlyerOptions {
  devKey: string;
  /** In Apple's store. */
  appId: string;
  onMediaSource: (source: string) => void;
}

const record = recorder('AppsFlyer');

/** The service's native kit isn't part of this build: its calls are recorded. */
export const startAppsFlyer = async (_options: AppsFlyerOptions): Promise<AppsFlyer> => ({
  logEvent: record('logEvent'),
  setCustomerUserId: record('setCustomerUserId'),
  setAdditionalData: record('setAdditionalData'),
});
