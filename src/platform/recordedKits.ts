import type { AppsFlyer } from './appsFlyer';
import type { CrashReports } from './crashReports';
import type { FirebaseAnalytics } from './firebaseAnalytics';
import type { Mixpanel } from './mixpanel';
import { recorder } from './reportRecord';

/**
 * A stand-in for a kit that records every call. It must not look like a promise, which an asynchronous function would
 * wait for.
 */
const recorded = <Kit extends object>(vendor: string): Kit =>
  new Proxy({} as Kit, { get: (_, call) => (call === 'then' ? undefined : recorder(vendor)(String(call))) });

// Stand-ins for the kits of outside services, for browsers and for builds without the services' keys.
export const recordedAppsFlyer = recorded<AppsFlyer>('AppsFlyer');
export const recordedMixpanel = recorded<Mixpanel>('Mixpanel');
export const recordedFirebase = recorded<FirebaseAnalytics>('Firebase');
export const recordedCrashReports = recorded<CrashReports>('Sentry');
