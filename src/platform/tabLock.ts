/** Runs work that only one browser tab may do at a time. A phone has no tabs, so the work runs at once. */
export const betweenTabs = <T>(_name: string, work: () => Promise<T>): Promise<T> => work();
