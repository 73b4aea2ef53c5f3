/** Whether the browser says that it has no connection at all. */
export const isOffline = async (): Promise<boolean> => !navigator.onLine;
