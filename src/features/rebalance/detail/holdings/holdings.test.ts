/*
 * Checks which coins a bot is shown with, their worths and shares, and which leftovers can be
 * returned. Each case lays its own fields over a sample bot, turns the result into an order and
 * compares it in a short text form, so that one line covers a whole holding.
 */
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { BTC_AND_ETH, orderOf, ticker } from '@/lib/trade/profit/testing';
import { OrderExternalStatus } from '@/lib/trade/wireOrderStates';
import type { Rebalance } from '../../rebalanceBot';
import { holdingsOf, smallBalancesOf } from './holdings';

/**
 * At the shared prices 0.01 BTC is worth 620 and 0.1 ETH 260, together 880. That makes the BTC
 * share 620 / 880, or 70.45%.
 */
const PORTFOLIO = [
  { base: 'BTC', percent: '0.6', current_base_amount: '0.01' },
  { base: 'ETH', percent: '0.4', current_base_amount: '0.1' },
];
/**
 * `data` is spread last, so a case can replace the portfolio or the money. Money is 0 by default,
 * which keeps a USDT row out of cases that don't ask for one.
 */
const bot = (data: object, status: OrderExternalStatus = OrderExternalStatus.open) =>
  orderOf(
    changedBot(SERVER_BOTS.SR, { portfolio: PORTFOLIO, current_quote_amount: '0', ...data }, { status }),
  ) as Rebalance;

/** Holdings as texts: coin, worth, share, target share, such as "BTC 620 70.45% of 0.6". */
const read = ({ coins }: ReturnType<typeof holdingsOf>) =>
  coins.map(
    ({ base, value, share, target }) =>
      `${base} ${value ?? '--'} ${share ? `${share.mul(100).toDP(2)}%` : '--'} of ${target ?? 'nothing'}`,
  );
const { tickers } = BTC_AND_ETH;

// In the second case 620 + 260 + 20 + 100 gives 1000, and SOL has no target because it is deleted.
// In the last one the quote coin counts as 1 each, so 620 USDT need no ticker.
test.each([
  ['at the prices of the moment', {}, tickers, ['BTC 620 70.45% of 0.6', 'ETH 260 29.55% of 0.4'], '880'],
  [
    'with money that belongs to no coin, and a rest of one that left',
    {
      current_quote_amount: '100',
      portfolio: [...PORTFOLIO, { base: 'SOL', percent: '0', current_base_amount: '0.2', is_deleted: true }],
    },
    [...tickers, ticker('SOL', 100)],
    ['BTC 620 62% of 0.6', 'ETH 260 26% of 0.4', 'SOL 20 2% of nothing', 'USDT 100 10% of nothing'],
    '1000',
  ],
  // Without the missing price the sum would read as a loss.
  ['while a price is missing', {}, tickers.slice(0, 1), ['BTC 620 -- of 0.6', 'ETH -- -- of 0.4'], undefined],
  [
    'where the quote coin has a share of its own',
    {
      portfolio: [
        { base: 'BTC', percent: '0.5', current_base_amount: '0.01' },
        { base: 'USDT', percent: '0.5', current_base_amount: '620' },
      ],
    },
    tickers,
    ['BTC 620 50% of 0.5', 'USDT 620 50% of 0.5'],
    '1240',
  ],
])('a bot is shown %s', (_, data, prices, coins, worth) => {
  const holdings = holdingsOf(bot(data), prices);
  // The whole worth is compared too: it must be undefined, not a partial sum, while a price is
  // missing.
  expect([read(holdings), holdings.worth?.toString()]).toEqual([coins, worth]);
});

test('a bot that has ended is shown with what it gave back', () => {
  // Sold coins have a closed amount of 0 and drop out, since a bot that has ended has no targets
  // to keep them listed.
  const sold = PORTFOLIO.map((coin) => ({ ...coin, closed_base_amount: '0', closed_price: '50' }));
  const kept = PORTFOLIO.map((coin) => ({ ...coin, closed_base_amount: '1', closed_price: '50' }));
  const end = (portfolio: object[], money: string) =>
    read(holdingsOf(bot({ portfolio, closed_quote_amount: money }, OrderExternalStatus.canceled), tickers));
  expect(end(sold, '900')).toEqual(['USDT 900 100% of nothing']);
  // One coin each at the closing price of 50 gives two equal halves. The tickers are passed as
  // well, but must not count here.
  expect(end(kept, '0')).toEqual(['BTC 50 50% of nothing', 'ETH 50 50% of nothing']);
});

test('only rests of coins that left can be given back', () => {
  // Of the two SOL entries only the one with 0.2 remains: the other is empty, and BTC and ETH
  // haven't left.
  const gone = { base: 'SOL', is_deleted: true };
  const rests = smallBalancesOf(
    bot({ portfolio: [...PORTFOLIO, { ...gone, current_base_amount: '0.2' }, { ...gone, current_base_amount: '0' }] }),
  );
  expect(rests.map(({ currentBaseAmount }) => currentBaseAmount)).toEqual([0.2]);
});
