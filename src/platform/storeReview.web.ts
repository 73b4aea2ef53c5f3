/**
 * Asks for nothing in a browser: the promise resolves at once.
 */
export const askForReview = async (): Promise<void> => {};
