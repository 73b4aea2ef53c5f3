import type { ReportUtils } from './ReportUtils';

/** Reports from code of the app's start, which doesn't include the module that writes the events. */
export const reportBy = (report: (utils: typeof ReportUtils) => void): void =>
  void import('./ReportUtils').then(
    (module) => report(module.ReportUtils),
    () => {},
  );
