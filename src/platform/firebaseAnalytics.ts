import { recorder } from './reportRecord';

/** What the app needs of Firebase Analytics. */
export interface FirebaseAnalytics {
  logEvent(name: string, values: object): void;
  setUserId(id: string): void;
  setUserProperty(name: string, value: string): void;
  setUserProperties(properties: Record<string, string | null>): void;
  resetAnalyticsData(): void;
}

const record = recorder('Firebase');

/** The service's native kit isn't part of this build: its calls are recorded. */
export const firebaseAnalytics: FirebaseAnalytics = {
  logEvent: record('logEvent'),
  setUserId: record('setUserId'),
  setUserProperty: record('setUserProperty'),
  setUserProperties: record('setUserProperties'),
  resetAnalyticsData: record('resetAnalyticsData'),
};
