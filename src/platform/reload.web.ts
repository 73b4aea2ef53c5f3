export const reloadApp = (): void => window.location.reload();

/** Without a network the browser's own page would take the place of the app. */
export const canReload = (): boolean => navigator.onLine;
