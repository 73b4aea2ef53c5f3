import { firstFrame } from './firstFrame';
import { recordedFirebase } from './recordedKits';

/** Calls that the app makes to Firebase Analytics. */
export interface FirebaseAnalytics {
  logEvent(name: string, values: object): void;
  setUserId(id: string): void;
  setUserProperty(name: string, value: string): void;
  setUserProperties(properties: Record<string, string | null>): void;
  resetAnalyticsData(): void;
}

const LONGEST_NAME = 40;
const LONGEST_VALUE = 100;
const LONGEST_PROPERTY = 36;

/** An event in the form that Firebase takes: short names, texts and numbers. */
function asEvent(name: string, values: object): [name: string, values: Record<string, string | number>] {
  const known = Object.entries(values).filter(([, value]) => value !== undefined && value !== null);
  const texts = known.map(([key, value]): [string, string | number] => {
    if (typeof value === 'number' && Number.isFinite(value)) return [key, value];
    return [key, (typeof value === 'object' ? JSON.stringify(value) : String(value)).slice(0, LONGEST_VALUE)];
  });
  const isCut = name.length > LONGEST_NAME;
  return [name.slice(0, LONGEST_NAME), { ...Object.fromEntries(texts), ...(isCut && { event_name: name }) }];
}

/** Starts Firebase Analytics. Without the app's Firebase project the calls are only recorded. */
export async function startFirebaseAnalytics(isSetUp: boolean): Promise<FirebaseAnalytics> {
  if (!isSetUp) return recordedFirebase;
  await firstFrame;
  const kit = await import('@react-native-firebase/analytics');
  const analytics = kit.getAnalytics();
  /**
   * Makes a call and ignores its failure: the kit throws for values that it doesn't take, and rejects later for what
   * the phone refuses.
   */
  const attempt = (call: () => unknown): void => {
    Promise.resolve()
      .then(call)
      .catch(() => {});
  };
  return {
    logEvent: (name, values) => attempt(() => kit.logEvent(analytics, ...asEvent(name, values))),
    setUserId: (id) => attempt(() => kit.setUserId(analytics, id)),
    setUserProperty: (name, value) =>
      attempt(() => kit.setUserProperty(analytics, name, value.slice(0, LONGEST_PROPERTY))),
    setUserProperties(properties) {
      const short = Object.entries(properties).map(([name, value]) => [
        name,
        value?.slice(0, LONGEST_PROPERTY) ?? null,
      ]);
      attempt(() => kit.setUserProperties(analytics, Object.fromEntries(short)));
    },
    resetAnalyticsData: () => attempt(() => kit.resetAnalyticsData(analytics)),
  };
}
