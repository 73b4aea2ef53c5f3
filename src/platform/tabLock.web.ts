/**
 * Runs work while no other tab of the browser runs work of the same name. Pages without https have no locks: there it
 * runs at once.
 */
export const betweenTabs = <T>(name: string, work: () => Promise<T>): Promise<T> =>
  'locks' in navigator ? navigator.locks.request(name, work) : work();
