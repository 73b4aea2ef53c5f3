const NAME = /^[A-Za-z][A-Za-z\s()（）·\-']*$/;

/** Whether banks take it for the holder of an account or a card: two words at least, in Latin letters. */
export const isHolderName = (name: string): boolean => name.includes(' ') && name.length > 2 && NAME.test(name);
