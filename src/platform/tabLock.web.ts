/** Does something while no other tab of the browser does what has the same name. Pages without https have no locks. */
export const betweenTabs = <T>(name: string, work: () => Promise<T>): Promise<T> =>
  'locks' in navigator ? navigator.locks.request(name, work) : work();
