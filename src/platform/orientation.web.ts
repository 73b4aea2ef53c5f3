/**
 * Whether the app can turn the screen. In a browser it can't: a page that wants to lie on its side turns its own
 * content.
 */
export const canTurnScreen = false;

export const turnScreen = (): void => {};
export const turnScreenBack = (): void => {};
