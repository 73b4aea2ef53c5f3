/*
 * Checks the rules for amounts, the fields of a new bank, the data sent for it, and which coins
 * are worth selling. Most cases are rows of a table with input and expected result, and many sit
 * right at a limit. Messages are compared with parts of the English texts, so a change of wording
 * there can break these tests.
 */
import { formatWith, type Translate } from '@/core/i18n/translate';
import { testSymbol, testSymbolData } from '@/core/market/testMarkets';
import { wireBank } from '@/lib/trade/dollarBanks';
import { BANK_FIELDS, validateCardName, validateCity, validatePostCode, validateStreet } from './bankRules';
import { arrivingDollars, canBeSold, heldDollars, isDayLimited, mostDollars, wrongDollars } from './payoutRules';

/**
 * This check isn't exported by itself, so it is taken from the table of fields.
 */
const { routing: validateRouting } = BANK_FIELDS;
/**
 * The table of messages is empty, yet the cases below expect English, so they rely on what
 * `formatWith` uses for a missing key.
 */
const $st: Translate = (key, values) => formatWith({ locale: 'en', message: {} }, key, values);

const wire = { min: '50', fee: '9.99' };
const ach = { min: '2', max: '5000', fee: '0' };
/**
 * Each limit is lower than the one before: 90000 free, 10000 left today. A wire is thus stopped by
 * the day's limit, and an ACH withdrawal by its own maximum of 5000.
 */
const rich = { balance: '100000', free: '90000', left: '10000' };

describe('how much may leave', () => {
  // The lowest limit counts and is cut, not rounded: 120.559 gives 120.55, as 120.56 would be more
  // than there is. A negative free amount gives 0.
  it.each([
    ['the balance', wire, { balance: '120.559' }, '120.55'],
    ['what no bank can take back', wire, { balance: '1000', free: '250', left: '10000' }, '250'],
    ["the day's limit", wire, rich, '10000'],
    ['the limit of one withdrawal', ach, rich, '5000'],
    ['nothing', wire, { balance: '10', free: '-20', left: '5' }, '0'],
  ])('%s is the most', (_, terms, allowed, most) => expect(mostDollars(terms, allowed)).toBe(most));

  // 671.24033666 less 100 is 571.24033666, cut to 571.24. Negative free dollars count as 0, so no
  // more than the balance is ever on hold. Without a free amount, nothing is.
  it.each([
    [{ balance: '671.24033666', free: '100' }, '571.24'],
    [{ balance: '671.24033666', free: '671.24' }, '0'],
    [{ balance: '671.24033666', free: '-128.4' }, '671.24'],
    [{ balance: '10' }, '0'],
  ])('of %p so much is on hold: %s', (allowed, held) => expect(heldDollars(allowed)).toBe(held));

  // The limit counts if leaving it out would raise the most that can be withdrawn. With 500.004
  // and a limit of 500, both ways give 500 after cutting, so it doesn't. Possible sales matter
  // only when less than 1 dollar is left for today.
  it.each([
    ["the day's limit is below all others", wire, rich, false, true],
    ['a hold is the tightest limit', wire, { ...rich, free: '9999.99' }, false, false],
    ['one withdrawal may be no larger', ach, rich, false, false],
    ['all of the balance can leave, but for a part of a cent', wire, { balance: '500.004', left: '500' }, false, false],
    ['there is no limit', wire, { balance: '500' }, true, false],
    ['there is nothing to withdraw', wire, { balance: '0', left: '0' }, false, false],
    ['what a sale brings would stay today', wire, { balance: '0', left: '0' }, true, true],
    ['what a sale brings could leave today', wire, { balance: '0.4', left: '100' }, true, false],
  ])("when %s, the day's limit is named only if it counts", (_, terms, allowed, wouldSell, isNamed) =>
    expect(isDayLimited(terms, allowed, wouldSell)).toBe(isNamed),
  );

  // The order of the checks shows here: 100000.01 breaks every limit, but the balance is named.
  // Limits themselves are allowed, so 50 passes where 49.99 fails. A fee of 5 on an amount of 5
  // leaves nothing and is refused, while an unknown fee stops nobody.
  it.each([
    ['', wire, rich, /^Enter an amount/],
    ['0', wire, rich, /^Enter an amount/],
    ['49.99', wire, rich, /^Withdraw at least 50 USD/],
    ['50', wire, rich, undefined],
    ['5000.01', ach, rich, /up to 5,000 USD at once/],
    ['10000.01', wire, rich, /^You can withdraw 10,000 USD more today/],
    ['300', wire, { ...rich, balance: '1000', free: '250' }, /^You can withdraw 250 USD right now\. .* on hold/],
    ['100000.01', wire, rich, /^Your balance is too low/],
    ['5', { min: '2' }, rich, undefined],
    ['5', { min: '2', fee: '5' }, rich, /^Enter more than the fee of 5 USD/],
  ])('"%s" is judged', (amount, terms, allowed, message) => {
    const wrong = wrongDollars(amount, terms, allowed, $st);
    if (message) expect(wrong).toMatch(message);
    else expect(wrong).toBeUndefined();
  });

  // 400 less 9.99 is 390.01. An amount equal to the fee leaves 0, which counts as nothing
  // arriving, and so does a fee that isn't known.
  it('the fee comes out of the amount', () => {
    expect(arrivingDollars('400', wire)).toBe('390.01');
    expect(arrivingDollars('9.99', wire)).toBeUndefined();
    expect(arrivingDollars('400', { min: '50' })).toBeUndefined();
  });
});

describe('a new bank', () => {
  // The long name has 40 + 1 + 30 = 71 characters, one too many. The city has 35 letters, just
  // enough, as its blanks don't count. For 021000021 the weighted sum is 14 + 1 + 14 + 1 = 30,
  // which ends in 0; with the last two digits swapped it is 24.
  it.each([
    [validateCardName, ' Ann Lee ', undefined],
    [validateCardName, 'Ann', /first and last/],
    [validateCardName, '1nn Lee', /first and last/],
    [validateCardName, `${'a'.repeat(40)} ${'b'.repeat(30)}`, /up to 70/],
    [validateCity, 'a '.repeat(35), undefined],
    [validateCity, 'New\tYork', /Latin/],
    // With its blanks, this street is too long for a bank's two lines.
    [validateStreet, 'ab '.repeat(24), /up to 70/],
    [validateStreet, '1   Main   Street', undefined],
    [validateRouting, '021000021', undefined],
    [validateRouting, '0110 0001 5', undefined],
    [validateRouting, '021000012', /digit .* wrong/],
    [validateRouting, '02100002', /9 digits/],
    [validatePostCode, '94105', undefined],
    [validatePostCode, '94105-1', /letters and digits/],
  ])('%p of "%s"', (validate, text, message) => {
    const wrong = validate($st, text);
    if (message) expect(wrong).toMatch(message);
    else expect(wrong).toBeUndefined();
  });

  it('goes out in the pieces that the service takes', () => {
    // The name of 80 characters is split into 35, 35 and 10. In the street the two blanks become
    // one, so the first line is 34 letters and that blank, and the second starts with the next
    // word.
    const [name, street] = ['N'.repeat(80), `${'s'.repeat(34)}  ${'t'.repeat(20)}`];
    const typed = { routing: '021 000021', account: '1234 5678', name: ' Ann Lee ', country: 'US', state: 'CA' };
    const bank = wireBank({ ...typed, bankName: name, street, city: 'Reno', postalCode: '89501' }, 'wire');
    expect(bank).toMatchObject({
      transfer_type: 'wire',
      bank_address: { bank_name: 'N'.repeat(35), line1: 'N'.repeat(35), line2: 'N'.repeat(10) },
      bank_account_us: { routing_number: '021000021', account_number: '12345678' },
      billing_details: { name: 'Ann Lee', district: 'CA', line1: `${'s'.repeat(34)} `, line2: 't'.repeat(20) },
    });
  });
});

// At 60,000 USD, 0.001 BTC is worth 60 and passes the minimum cost of 5, while 0.00005 is worth 3
// and doesn't. Without a price only the minimum amount of 0.00001 is checked. USD has no market
// here to be sold on.
it.each([
  ['BTC', '0.001', 60_000, true],
  ['BTC', '0.00005', 60_000, false],
  ['BTC', '0.00005', undefined, true],
  ['BTC', '0.000001', undefined, false],
  // The token is sold for USDT, and the USDT for dollars.
  ['BTC3P', '2', 4, true],
  ['USD', '100', 1, false],
])(
  'people are told to sell %s where %s of it, at %s USD, are enough for an order: %s',
  (base, available, price, can) => {
    const none = { min: null, max: null };
    const limit = { amount: { min: 0.00001, max: null }, cost: { min: 5, max: null } };
    // Only the minimums for amount and cost are set, so no other limit can decide a case.
    const terms = { amount: 5, limit: { ...limit, price: none, spending: none, dumping: none } };
    const markets = testSymbolData(testSymbol('BTC/USD', terms), testSymbol('BTC3P/USDT', terms));
    expect(canBeSold({ base, available, USDPrice: price }, markets)).toBe(can);
  },
);
