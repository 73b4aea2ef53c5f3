/** Pages aren't told what is installed. */
export const hasAppFor = (_scheme: string): Promise<boolean> => Promise.resolve(false);
