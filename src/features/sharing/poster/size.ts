/** Size in which each picture is drawn, whatever the phone. The screen shows it smaller. */
export const POSTER = { width: 375, height: 629 } as const;

/** Pixels for each point of the picture, at least roughly. */
export const POSTER_PIXELS = 3;
