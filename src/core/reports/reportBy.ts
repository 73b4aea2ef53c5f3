import type { ReportUtils } from './ReportUtils';

/** For code of the start: what writes the events loads with the first of them. */
export const reportBy = (report: (utils: typeof ReportUtils) => void): void =>
  void import('./ReportUtils').then(
    (module) => report(module.ReportUtils),
    () => {},
  );
