import { ErrorGenerate, UNREADABLE_ANSWER } from './failure';
import { isRecord } from './isRecord';

/**
 * Reads a value from outside the app: an answer, a configuration file, the device's storage. A value of another type
 * gives `undefined`, so that a wrong field or entry of a list is missing, and the screen shows all the others:
 *
 *     const readCoins = listOf(recordOf({ name: text, decimals: number }, 'name'));
 *     readCoins([{ name: 'BTC', decimals: null }, 5]); // [{ name: 'BTC' }]
 */
export type Reader<T> = (value: unknown) => T | undefined;

/** Type of the values that a reader answers: `type Coins = ReadBy<typeof readCoins>`. */
export type ReadBy<R> = R extends Reader<infer T> ? T : never;

/** Reads a text, also from a number: some services send ids and amounts as numbers. */
export const text: Reader<string> = (value) => {
  if (typeof value === 'string') return value;
  return Number.isFinite(value) ? String(value) : undefined;
};

/** Reads a finite number, also from a text. */
export const number: Reader<number> = (value) => {
  const isNumber = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '');
  return isNumber && Number.isFinite(Number(value)) ? Number(value) : undefined;
};

export const flag: Reader<boolean> = (value) => (typeof value === 'boolean' ? value : undefined);

/** Accepts any value. The code that uses the value must check it. */
export const anything: Reader<unknown> = (value) => value ?? undefined;

export const oneOf =
  <T>(values: readonly T[]): Reader<T> =>
  (value) =>
    values.find((each) => each === value);

export const listOf =
  <T>(read: Reader<T>): Reader<T[]> =>
  (value) =>
    Array.isArray(value) ? value.map(read).filter((entry) => entry !== undefined) : undefined;

type Fields = Record<string, Reader<unknown>>;
type RecordOf<F extends Fields, R extends keyof F> = { [K in R]: ReadBy<F[K]> } & {
  [K in Exclude<keyof F, R>]?: ReadBy<F[K]>;
};

/**
 * Reads a record; nothing when one of the `required` fields is missing. Unreadable fields are absent, and fields
 * without a reader are left out.
 */
export const recordOf =
  <F extends Fields, R extends keyof F & string = never>(fields: F, ...required: R[]): Reader<RecordOf<F, R>> =>
  (value) => {
    if (!isRecord(value) || Array.isArray(value)) return undefined;
    const record: Record<string, unknown> = {};
    for (const [name, read] of Object.entries(fields)) {
      const field = read(value[name]);
      if (field !== undefined) record[name] = field;
    }
    return required.every((name) => name in record) ? (record as RecordOf<F, R>) : undefined;
  };

/** Reads a record whose names are data, such as prices by coin. */
export const mapOf =
  <T>(read: Reader<T>): Reader<Record<string, T>> =>
  (value) => {
    if (!isRecord(value) || Array.isArray(value)) return undefined;
    const entries = Object.entries(value).map(([name, entry]) => [name, read(entry)] as const);
    return Object.fromEntries(entries.filter((entry): entry is [string, T] => entry[1] !== undefined));
  };

/** Removes `undefined` fields, so that merging the record leaves the known values. */
export const onlyKnown = <T extends object>(record: T): T =>
  Object.fromEntries(Object.entries(record).filter(([, field]) => field !== undefined)) as T;

/** Makes a call fail when its answer can't be read: `call.pipe(map(expecting(readProfile)))`. */
export const expecting =
  <T>(read: Reader<T>) =>
  (value: unknown): T => {
    const known = read(value);
    if (known === undefined) throw ErrorGenerate.generateError(UNREADABLE_ANSWER, 'The answer lacks what it is for');
    return known;
  };

/**
 * Reads an answer that is a list as a whole, or holds one in `field`: a service may answer nothing where there are none.
 * What is no list makes the call fail. Not for balances: "nothing known" isn't "no money".
 */
export const expectingList =
  <T>(read: Reader<T>, field?: string) =>
  (answer: unknown): T[] => {
    const list = field === undefined ? answer : expecting(recordOf({ [field]: anything }))(answer ?? {})[field];
    return expecting(listOf(read))(list ?? []);
  };
