export const CAN_EXIT = true;

/** A page can't close a window that it hasn't opened: it goes. */
export const exitApp = (): void => window.location.replace('about:blank');
