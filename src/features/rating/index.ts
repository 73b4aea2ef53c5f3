/** After something good. Whether people are asked depends on when they were asked before. */
export const askForRating = (source: string): void => {
  import('./askWhenDue').then(({ askWhenDue }) => askWhenDue(source)).catch(() => {});
};
