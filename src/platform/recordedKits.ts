import type { AppsFlyer } from './appsFlyer';
import type { CrashReports } from './crashReports';
import type { FirebaseAnalytics } from './firebaseAnalytics';
import type { Mixpanel } from './mixpanel';
import { recorder } from './reportRecord';

/** Records every call. It is no promise, which an asynchronous function would wait for. */
const recorded = <Kit extends object>(vendor: string): Kit =>
  new Proxy({} as Kit, { get: (_, call) => (call === 'then' ? undefined : recorder(vendor)(String(call))) });

// What stands in for the kits of outside services in a browser, and in builds without their keys.
export const recordedAppsFlyer = recorded<AppsFlyer>('AppsFlyer');
export const recordedMixpanel = recorded<Mixpanel>('Mixpanel');
export const recordedFirebase = recorded<FirebaseAnalytics>('Firebase');
export const recordedCrashReports = recorded<CrashReports>('Sentry');
