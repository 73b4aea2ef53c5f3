const SIGNS: Readonly<Record<string, string>> = { '٫': '.', '。': '.', '٬': ',', '،': ',', '\u2212': '-' };
/**
 * Wide forms of Latin letters, digits and signs, as Japanese keyboards write them. Their codes lie `WIDER` above the
 * plain ones.
 */
const WIDE = /[\uff01-\uff5e]/;
const WIDER = 0xfee0;

const isDigit = (character: string): boolean => /\p{Nd}/u.test(character);

function plainKey(key: string): string {
  const code = key.charCodeAt(0);
  if (WIDE.test(key)) return String.fromCharCode(code - WIDER);
  if (!isDigit(key)) return SIGNS[key] ?? key;
  // Every script has its ten digits in a row, which starts at the first or the seventh place in a block of sixteen.
  const place = code % 16;
  return String(isDigit(String.fromCharCode(code - place)) ? place : place - 6);
}

/**
 * Turns digits and signs of any language's keyboard into plain ones: "۰٫۵" becomes "0.5". Every sign keeps its place.
 */
export const plainKeys = (text: string): string => text.replace(/[^\0-\x7f]/g, plainKey);

/** The digits of a typed or pasted text, for a code or a card. */
export const digitsIn = (text: string): string => plainKeys(text).replace(/\D/g, '');
