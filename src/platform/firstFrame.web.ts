/** Does nothing in browsers: no kit of an outside service loads there. */
export const noteFirstFrame = (): void => {};
