/**
 * Whether the browser says that it has no connection at all. That can be true on a machine whose own servers still
 * answer.
 */
export const isOffline = async (): Promise<boolean> => !navigator.onLine;
