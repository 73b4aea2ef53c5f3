/*
 * Checks the withdrawal amount rules on plain texts, with `have` supplying the balance side and
 * `coin` the limits. A stub translator makes each refusal readable as a message key with its
 * values.
 */
import type { Translate } from '@/core/i18n/translate';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { arrivingAmount, availableNow, mostToWithdraw, validateWithdrawAmount } from './withdrawAmount';

/**
 * Joins the key and the values in the order the caller lists them, so an expected text proves both
 * which message was chosen and what was put into it.
 */
const $st = ((key: string, values: object = {}) => [key, ...Object.values(values)].join(' ')) as Translate;
const coin = {
  coinName: 'XRP',
  protocol: 'TRC20',
  fee: '0.0000001',
  withdrawPrecision: 2,
  limits: { deposit: {}, withdraw: { min: '10' }, kycWithdraw: {} },
} as unknown as DWCoinInfo;
const have = (available: string, left?: string) => ({ available, total: '100', left });

// The rows also fix the order of the checks: 15.001 exceeds the balance of 12 and has three
// decimals, yet the balance is reported. 11.500 passes with two decimals allowed because trailing
// zeros don't count, and 50 of 50 passes because a limit itself may be reached.
it.each([
  ['', have('50'), 'withdraw_amount_invalid'],
  ['0', have('50'), 'withdraw_amount_invalid'],
  ['1e2', have('500'), 'withdraw_amount_invalid'],
  ['9.99', have('50'), 'withdraw_limit_min 10 XRP(TRC20)'],
  ['15', have('50', '12'), 'withdraw_limit_max 12 XRP(TRC20)'],
  ['15', have('0'), 'withdraw_limit_nobalance'],
  ['15', have('12.5'), 'withdraw_limit_balance 12.5 XRP'],
  ['15.001', have('12'), 'withdraw_limit_balance 12 XRP'],
  ['11.234', have('50'), 'withdraw.limit.precision 2'],
  ['11.500', have('50'), undefined],
  ['50', have('50', '50'), undefined],
])('of %s with %o it says: %s', (amount, withdrawable, told) => {
  expect(validateWithdrawAmount(amount, coin, withdrawable, $st)).toBe(told);
});

it('holds no amount to limits that nobody has told', () => {
  const unlimited = { ...coin, fee: undefined, limits: { ...coin.limits, withdraw: {} } } as DWCoinInfo;
  expect(validateWithdrawAmount('0.01', unlimited, have('50'), $st)).toBeUndefined();
  // An amount equal to the fee is refused too, since nothing would arrive.
  const costly = { ...unlimited, fee: '2' };
  expect(validateWithdrawAmount('2', costly, have('50'), $st)).toBe('withdraw_limit_fee 2 XRP');
});

it('lets everything out, and tells what arrives to the last digit', () => {
  expect(mostToWithdraw(have('12.3456'), coin)).toBe('12.34');
  expect(mostToWithdraw(have('12.3456', '5'), coin)).toBe('5');
  expect(arrivingAmount('0.0000003', coin.fee)).toBe('0.0000002');
  expect([arrivingAmount('', '1'), arrivingAmount('1', '1'), arrivingAmount('5', undefined)]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

// The tolerance for 1000 is 1000 × 0.005 = 5: a gap of 4 is ignored, one of 600 isn't.
it.each([
  ['1000', undefined, '1000'],
  ['1000', '996', '1000'],
  ['1000', '1200', '1000'],
  ['1000', '400', '400'],
])('of %s with %s that may leave %s are available', (balance, free, available) => {
  expect(availableNow(balance, free)).toBe(available);
});
