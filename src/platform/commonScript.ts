/** A phone has the whole app at hand. */
export const loadCommonScript = async (): Promise<void> => {};
