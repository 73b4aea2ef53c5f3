import type { ReportUtils } from './ReportUtils';

/** Reports from code of the app's start. The module that writes the events only loads with the first event. */
export const reportBy = (report: (utils: typeof ReportUtils) => void): void =>
  void import('./ReportUtils').then(
    (module) => report(module.ReportUtils),
    () => {},
  );
