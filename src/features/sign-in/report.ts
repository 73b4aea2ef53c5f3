/*
 * Passes an event and its values to ReportManager without handing back a result to wait for.
 */
import type { ReportValues } from '@/core/reports/DataReporter';
import type { AppReportEventName } from '@/core/reports/eventNames';
import { ReportManager } from '@/core/reports/ReportManager';

export const report = (event: AppReportEventName, values: ReportValues = {}): void =>
  void ReportManager.report(event, values);
