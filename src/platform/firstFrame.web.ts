/** A browser records what the kits would be told: nothing of that takes time. */
export const noteFirstFrame = (): void => {};
