/*
 * In a browser Mixpanel's calls are only recorded, whatever the token.
 */
import type { Mixpanel } from './mixpanel';
import { recordedMixpanel } from './recordedKits';

export type { Mixpanel } from './mixpanel';

export const startMixpanel = async (_token: string): Promise<Mixpanel> => recordedMixpanel;
