/** A phone has the whole app at hand. */
export const installSharedScripts = (): void => {};
