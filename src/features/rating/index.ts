/** Called after something good has happened. Asks the user to rate the app, unless they were asked not long ago. */
export const askForRating = (source: string): void => {
  import('./askWhenDue').then(({ askWhenDue }) => askWhenDue(source)).catch(() => {});
};
