/** Whether the browser says that it has no connection at all: also on a machine whose own servers answer all the same. */
export const isOffline = async (): Promise<boolean> => !navigator.onLine;
