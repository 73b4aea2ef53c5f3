/** A window stays as it is: what wants to lie on its side turns itself. */
export const canTurnScreen = false;

export const turnScreen = (): void => {};
export const turnScreenBack = (): void => {};
