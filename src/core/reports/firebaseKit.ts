/*
 * Holds the one Firebase kit that both the Firebase channel and `analytics.ts` send through.
 */
import { type FirebaseAnalytics, startFirebaseAnalytics } from '@/platform/firebaseAnalytics';
import { FIREBASE_IS_SET_UP } from '../settings';
import { ThirdPartySDKInitializer } from './DataReporter';

export const firebaseKit = new ThirdPartySDKInitializer<FirebaseAnalytics>(() =>
  startFirebaseAnalytics(FIREBASE_IS_SET_UP),
);
