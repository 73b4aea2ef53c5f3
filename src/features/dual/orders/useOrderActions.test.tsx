/*
 * Checks what happens around collecting a payout: whether the user is asked for a rating, and how
 * a refusal is told. `Page` joins the real `useOrderActions` to the real `OrderBody`, while the
 * service calls and the toast are replaced. Each test presses the collect button and waits for
 * `reload`, which `change` calls after success and failure alike.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { of, throwError } from 'rxjs';
import { getTradeDependencyInstance } from '@/lib/common/dependency';
import { ErrorGenerate } from '@/lib/common/failure';
import { DCMV2 } from '@/lib/earn/dualCalls';
import {
  DCMActivityType,
  DUAL_REFUSALS,
  DualCoinType,
  DualInvestmentStatus,
  DualInvestTag,
  DualSettlementStatus,
  type WireDualOrder,
} from '@/lib/earn/wireDual';
import { toast } from '@/ui/overlays/toast';
import { openPage } from '@/ui/testing';
import { dualIds } from '../testIds';
import { OrderBody } from './OrderBody';
import { useOrderActions } from './useOrderActions';

// Jest hoists this above the imports, so `useOrderActions` gets the mocked toast too.
jest.mock('@/ui/overlays/toast', () => ({ toast: jest.fn() }));

/**
 * One BTC was invested and 1.01 came back unconverted, so 0.01 is interest. The delivery price has
 * nine decimals to show that it is cut and not rounded: rounding to six would give 29,000.123457.
 */
const settled = {
  ...{ client_dual_id: 'dual7', product_id: 'a', base: 'BTC', quote: 'USDT', currency: 'USDT', strike: '30000' },
  ...{ dual_type: DualCoinType.base, invest_tag: DualInvestTag.dualCoin, delivery_price: '29000.123456789' },
  investment_state: DualInvestmentStatus.FILLED,
  settlement_state: DualSettlementStatus.SETTLED,
  ...{ base_amount: '1', base_filled: '1', dual_filled: '1', base_settlement: '1.01', currency_settlement: '0' },
  ...{ create_time: 1, expire_time: 2, base_precision: 8, currency_precision: 4 },
} as WireDualOrder;
/**
 * The converted outcome: 1 BTC at the strike of 30000 with 1% interest makes 30300 USDT.
 */
const sold = { base_settlement: '0', currency_settlement: '30300' };
/**
 * Both fields must be set, or `collectOf` would fall back to `collectProfit`.
 */
const trial = { extra: { activity_type: DCMActivityType.user_adv, activity_id: 'fund' } };

const Page = ({ order, reload }: { order: WireDualOrder; reload: () => void }) => (
  <OrderBody order={order} actions={useOrderActions(reload)} />
);

// Columns: name, changes to `settled`, what `collectProfit` emits, and how often a rating is asked
// for. The trial is collected by `endActivity`, whose answer is mapped to true, so its zero comes
// from the trial check and not from a failed call.
test.each<[string, Partial<WireDualOrder>, boolean, number]>([
  ['who got their own coin back are asked for a rating', {}, true, 1],
  ['whose coin was sold are not', sold, true, 0],
  ['who had nothing to collect are not', {}, false, 0],
  ['who used the trial fund are not', trial, true, 0],
])('users %s', async (_, changes, isDone, times) => {
  const order = { ...settled, ...changes };
  const reload = jest.fn();
  openPage(() => <Page order={order} reload={reload} />, {}, { accountInfo: { userId: 'ann' } });
  // The spy may still hold calls from an earlier row, so they are cleared before counting.
  const ask = jest.spyOn(getTradeDependencyInstance(), 'queryAppraiseAction').mockClear().mockReturnValue(undefined);
  jest.spyOn(DCMV2, 'collectProfit').mockReturnValue(of(isDone));
  jest.spyOn(DCMV2, 'endActivity').mockReturnValue(of({}));
  // Without a market, the price has six decimals.
  expect(await screen.findByText(/ended at 29,000\.123456 USDT/)).toBeTruthy();
  fireEvent.press(screen.getByTestId(dualIds.collect));
  await waitFor(() => expect(reload).toHaveBeenCalled());
  // `reload` runs before `collect` decides on the rating. This gives the pending promise a turn,
  // so that an unwanted request isn't missed.
  await Promise.resolve();
  expect(ask.mock.calls).toEqual(times ? [['structured_finance_take_profit']] : []);
});

test.each([
  ["in the service's own words", DUAL_REFUSALS.ended, [/Paid out already/]],
  ['as maintenance', DUAL_REFUSALS.maintenance, [/^We're working on these products/]],
  ['by a question', DUAL_REFUSALS.unverified, []],
])('a refusal to pay out is told %s', async (_, code, texts) => {
  const refusal = ErrorGenerate.envelopeError({ code, message: 'Paid out already' }, '/collect');
  jest.spyOn(DCMV2, 'collectProfit').mockReturnValue(throwError(() => refusal));
  const reload = jest.fn();
  openPage(() => <Page order={settled} reload={reload} />, {}, { accountInfo: { userId: 'ann' } });
  // The mock is shared by the whole module, so toasts of earlier tests must go before the exact
  // list is compared.
  jest.mocked(toast).mockClear();
  fireEvent.press(await screen.findByTestId(dualIds.collect));
  await waitFor(() => expect(reload).toHaveBeenCalled());
  // An empty `texts` demands that no toast appears at all: an unverified user gets an alert
  // instead.
  expect(jest.mocked(toast).mock.calls).toEqual(texts.map((text) => [expect.stringMatching(text)]));
});
