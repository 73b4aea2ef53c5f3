import type { ReportValues } from './DataReporter';
import { DATA_REPORT_CHANNEL, ReportManager } from './ReportManager';

export interface QuickReport extends ReportValues {
  /** Name of the event. Without a name nothing is reported. */
  key?: string;
  channel?: readonly DATA_REPORT_CHANNEL[];
  from_app?: string;
}

/** Reports an event whose name the caller gives. */
export function fastReport({ key, channel, from_app = '1', ...values }: QuickReport): void {
  const channels = channel?.length ? channel : Object.values(DATA_REPORT_CHANNEL);
  if (key) void ReportManager.report(key, { from_app, ...values }, channels);
}
