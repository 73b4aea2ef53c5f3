// Patterns for what banks accept in the fields of an account and its holder. Each pattern is for a whole text.

export const bankCardPureNumberReg = /^\w{4,34}$/;
export const AlphanumericMixReg = /^[A-Za-z\d]+$/;
export const AlphabetReg = AlphanumericMixReg;
export const capitalReg = /^[A-Z]+$/;
export const bankInfoReg = /^[ -~]+$/;
export const paxBillingAddressReg = /^[A-Za-z\d /?:().,&'+-]+$/;
export const postalReg = /^[A-Za-z\d\s]*$/;
export const bankHolderNameReg = /^[A-Za-z][A-Za-z\s()（）·\-']*$/;

/** Whether banks accept a name for the holder of an account or a card: at least two words, in Latin letters. */
export const isHolderName = (name: string): boolean =>
  name.includes(' ') && name.length > 2 && bankHolderNameReg.test(name);
