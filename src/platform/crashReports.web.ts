/*
 * Gives back the recorder whatever the options, so no crash kit loads.
 */
import type { CrashReportOptions, CrashReports } from './crashReports';
import { recordedCrashReports } from './recordedKits';

export const startCrashReports = (_options: CrashReportOptions): CrashReports => recordedCrashReports;
