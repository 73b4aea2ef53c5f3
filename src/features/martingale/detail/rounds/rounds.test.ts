/*
 * Checks how toRoundItem words the end of a round, which time it picks, what it reports as
 * withdrawn and which orders it lists. Small builders make a finished round and its orders, and
 * each case overrides just what it is about. The table compares with toMatchObject, so fields that
 * a case doesn't name aren't checked.
 */
import type { MartingaleRound } from '@/lib/trade/api/martingaleRounds';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { toRoundItem } from './rounds';

/**
 * Each order costs a fee of 1 in the quote coin, which the expected profits include: bought for
 * 100 and sold for 110 leaves 110 - 100 - 2 = 8.
 */
const trade = (side: 'buy' | 'sell', filled_value: number, isRunning = false) =>
  ({
    id: `${side}${filled_value}`,
    isRunning,
    exchangeCustomOrder: { side, filled_value, feeInQuote: 1, feeCoin: 'USD' },
  }) as SpotOrder;

/**
 * The overrides are spread last and win over the defaults. The number 2 matters: the cases with
 * soldAtStop 2 mean this very round.
 */
const roundOf = (more: Partial<MartingaleRound>) =>
  ({
    round: 2,
    base: 'BTC',
    baseDisplay: 'BTC',
    startTime: 10,
    finishTime: 20,
    status: 'finished',
    adjustInvestment: '',
    adjustInvestmentAmount: '0',
    adjustInvestmentNominalAmount: '0',
    exchangeOrders: [trade('buy', 100), trade('sell', 110)],
    ...more,
  }) as MartingaleRound;

/**
 * Gives 99 - 100 - 2 = -3: the sale brought in less than the purchase and the fees cost.
 */
const atALoss = [trade('buy', 100), trade('sell', 99)];
/**
 * One filled purchase, then a purchase and a sale that are still open without a fill.
 */
const waiting = [trade('buy', 100), trade('buy', 0, true), trade('sell', 0, true)];

// The third column changes the bot, which runs by default. The times tell the two ends apart: 20
// is the finish of a round that ended as planned, 10 the start of one that was renewed. The last
// case guards the order of the rules: a finished round keeps its profit of 8 even if its number
// equals soldAtStop.
it.each<[string, Partial<MartingaleRound>, Partial<Parameters<typeof toRoundItem>[1]>, object]>([
  ['a finished one', {}, {}, { profit: 8, time: 20 }],
  [
    'one that left coins over',
    { exchangeOrders: atALoss },
    {},
    { status: 'grid_transaction_part_sold', tip: 'mtg_round_profit_negative_tip' },
  ],
  [
    'one that was ended early, at a loss',
    { status: 'renew_round', exchangeOrders: atALoss },
    {},
    { profit: -3, tip: 'mtg_round_renew_tip', time: 10 },
  ],
  ['one that runs', { status: 'running', exchangeOrders: waiting }, {}, { status: 'grid_transaction_to_be_sold' }],
  [
    'one whose coins went back to their owner',
    { status: 'canceled', exchangeOrders: waiting },
    { isRunning: false },
    { status: 'grid_transaction_cancel' },
  ],
  [
    'one that was sold as the bot stopped',
    { status: 'canceled', exchangeOrders: [trade('buy', 100)] },
    { isRunning: false, soldAtStop: 2 },
    { status: 'transaction_auto_sold_amount' },
  ],
  ['a finished one, after which the bot stopped', {}, { isRunning: false, soldAtStop: 2 }, { profit: 8 }],
])('tells the end of %s', (_, round, bot, expected) => {
  // The case's bot is spread after the default, so its isRunning of false wins.
  expect(toRoundItem(roundOf(round), { isRunning: true, ...bot })).toMatchObject(expected);
});

it('tells what was taken out with a round, beside what had been put in', () => {
  // Nominal 700 less 200 makes 500 withdrawn. The withdrawal is checked before the status, hence
  // the tip beside the usual profit of 8.
  const item = toRoundItem(
    roundOf({
      status: 'adjust_investment_out',
      adjustInvestment: 'adjust_investment_out',
      adjustInvestmentNominalAmount: '700',
      adjustInvestmentAmount: '200',
    }),
    { isRunning: true },
  );
  // The amount is a decimal object, so it is compared as text.
  expect(String(item.withdrawn)).toBe('500');
  expect(item).toMatchObject({ profit: 8, tip: 'mtg_round_withdraw_tip' });
});

it('leaves out orders without a fill, but for the sale that waits', () => {
  const { trades } = toRoundItem(roundOf({ status: 'running', exchangeOrders: waiting }), { isRunning: true });
  // The open purchase is dropped and the open sale stays, which leaves buy, sell. Reversed to put
  // the latest first, that reads sell, buy, so the check covers the order too.
  expect(trades.map(({ exchangeCustomOrder }) => exchangeCustomOrder.side)).toEqual(['sell', 'buy']);
});
