/** Waits for nothing: the code of a phone's app ends with the app. */
export const whenStaying = async (): Promise<void> => {};
