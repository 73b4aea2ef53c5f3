/*
 * Gives browsers the recorded calls whatever the flag says, and loads no Firebase kit.
 */
import type { FirebaseAnalytics } from './firebaseAnalytics';
import { recordedFirebase } from './recordedKits';

export type { FirebaseAnalytics } from './firebaseAnalytics';

export const startFirebaseAnalytics = async (_isSetUp: boolean): Promise<FirebaseAnalytics> => recordedFirebase;
