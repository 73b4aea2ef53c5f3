/** A phone has the whole app at hand. */
export const installSharedScripts = (): Promise<void> => Promise.resolve();
