export const CAN_EXIT = true;

/** Leaves the page for an empty one: a page can't close a window that it hasn't opened. */
export const exitApp = (): void => window.location.replace('about:blank');
