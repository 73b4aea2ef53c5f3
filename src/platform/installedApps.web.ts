/** Always false: web pages can't learn which apps are installed. */
export const hasAppFor = (_scheme: string): Promise<boolean> => Promise.resolve(false);
