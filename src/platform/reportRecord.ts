/** One recorded call to a service for analytics. */
export interface RecordedReport {
  vendor: string;
  call: string;
  values: unknown[];
  time: number;
}

const MOST = 500;
let reports: readonly RecordedReport[] = [];
const listeners = new Set<() => void>();

function change(next: readonly RecordedReport[]): void {
  reports = next;
  for (const listener of listeners) listener();
}

/** The latest recorded calls of this run, newest first, for a page of the test build. */
export const reportRecord = {
  list: (): readonly RecordedReport[] => reports,
  clear: (): void => change([]),
  subscribe: (listener: () => void): (() => void) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};

/**
 * Takes the place of a service that this build has no kit or key for. The test build records its calls, production
 * drops them.
 */
export const recorder =
  (vendor: string) =>
  (call: string) =>
  (...values: unknown[]): void => {
    if (process.env.EXPO_PUBLIC_USE_BETA !== '1') return;
    change([{ vendor, call, values, time: Date.now() }, ...reports].slice(0, MOST));
  };
