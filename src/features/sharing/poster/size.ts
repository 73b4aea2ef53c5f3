/** Every picture is drawn in this size, whatever the phone, and shown smaller. */
export const POSTER = { width: 375, height: 629 } as const;

/** It is taken with so many pixels for each point at least, or nearly so. */
export const POSTER_PIXELS = 3;
