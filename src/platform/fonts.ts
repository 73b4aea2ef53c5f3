/** Android has Roboto, and the iOS build carries it (app.json): nothing to load. */
export const installFonts = (_firstPage: Promise<void>): void => {};
