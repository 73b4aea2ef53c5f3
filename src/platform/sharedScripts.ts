/** Does nothing on phones: they have the whole app at hand. */
export const installSharedScripts = (): Promise<void> => Promise.resolve();

export const isOutdated = async (): Promise<boolean> => false;
