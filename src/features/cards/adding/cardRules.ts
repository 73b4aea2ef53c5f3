import { digitsIn } from '@/lib/common/plainKeys';
import { isHolderName } from '@/lib/trade/bankPatterns';
import type { MessageKey } from '@/locales/en';

/** Writes a card's number in groups, such as "4242 4242 4242 4242". */
export const writeNumber = (text: string): string =>
  digitsIn(text)
    .slice(0, 16)
    .replace(/(\d{4})(?=\d)/g, '$1 ');

/** "12/29": the slash comes by itself while the text grows, and goes with the digit before it. */
export function writeExpiry(text: string, before: string): string {
  // Phones that fill in the date may write the whole year.
  const typed = digitsIn(text)
    .replace(/^(\d\d)20(\d\d)$/, '$1$2')
    .slice(0, 4);
  const grows = text.length > before.length;
  if (typed.length > 2 || (typed.length === 2 && grows)) return `${typed.slice(0, 2)}/${typed.slice(2)}`;
  return !grows && before === `${typed}/` ? typed.slice(0, -1) : typed;
}

export const writeCvv = (text: string): string => digitsIn(text).slice(0, 3);

/** Month and year of a text such as "12/29". Undefined if there is no such month, or the year is over. */
export function readExpiry(text: string, time: number): { month: number; year: number } | undefined {
  const [, month, year] = /^(\d\d)\/(\d\d)$/.exec(text)?.map(Number) ?? [];
  const thisYear = new Date(time).getFullYear();
  if (!month || month > 12 || year === undefined || year < thisYear % 100) return undefined;
  return { month, year: thisYear - (thisYear % 100) + year };
}

export interface CardTexts {
  name: string;
  number: string;
  expiry: string;
  cvv: string;
}

export interface AddressTexts {
  country: string;
  state: string;
  street: string;
  street2: string;
  city: string;
  zip: string;
}

type Wrong<T> = Partial<Record<keyof T, MessageKey>>;

export function wrongName(name: string): MessageKey | undefined {
  return isHolderName(name.trim()) ? undefined : 'card_wrong_name';
}

function wrongNumber(text: string): MessageKey | undefined {
  if (!/^[45]?/.exec(text)?.[0]) return 'card_wrong_network';
  return digitsIn(text).length === 16 ? undefined : 'card_wrong_number';
}

/** Tells for each field what the user has to correct before the card can be sent. */
export const wrongCard = ({ name, number, expiry, cvv }: CardTexts, time: number): Wrong<CardTexts> => ({
  name: wrongName(name),
  number: wrongNumber(number),
  expiry: readExpiry(expiry, time) ? undefined : 'card_wrong_date',
  cvv: /^\d{3}$/.test(cvv) ? undefined : 'card_wrong_cvv',
});

const missing = (text: string, key: MessageKey): MessageKey | undefined => (text.trim() ? undefined : key);

export const wrongAddress = ({ country, state, street, city, zip }: AddressTexts): Wrong<AddressTexts> => ({
  country: missing(country, 'card_missing_country'),
  state: missing(state, 'card_missing_state'),
  street: missing(street, 'card_missing_street'),
  city: missing(city, 'card_missing_city'),
  zip: missing(zip, 'card_missing_zip'),
});

export const isRight = (wrong: object): boolean => Object.values(wrong).every((problem) => problem === undefined);
