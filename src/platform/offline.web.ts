/**
 * Whether there is no connection at all. A browser says so also on a machine without a network, whose own servers answer
 * all the same: the sandbox exchange is one.
 */
export const isOffline = async (): Promise<boolean> =>
  !navigator.onLine &&
  !(await fetch(window.location.origin, { cache: 'no-store' }).then(
    () => true,
    () => false,
  ));
