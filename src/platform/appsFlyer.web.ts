/*
 * In a browser the options go unused: each start answers `recordedAppsFlyer`, without waiting for
 * a frame.
 */
import type { AppsFlyer, AppsFlyerOptions } from './appsFlyer';
import { recordedAppsFlyer } from './recordedKits';

export type { AppsFlyer } from './appsFlyer';

export const startAppsFlyer = async (_options: AppsFlyerOptions): Promise<AppsFlyer> => recordedAppsFlyer;
