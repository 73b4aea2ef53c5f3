/*
 * Checks the history chart of a bot against a mocked server: how few points still make a line, how
 * the line's end follows the live figures, what the note under a closed bot's chart says, and when
 * the waiting sign is drawn. Each test sets the server's answer before opening the page, and time
 * moves only as the fake timers are advanced.
 */
import { act, screen } from '@testing-library/react-native';
import { BehaviorSubject, NEVER, of } from 'rxjs';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ChasingDots } from '@/ui/loading/LoadingView';
import { openPage } from '@/ui/testing';
import { registerBotKind } from '../kinds';
import { botIds } from '../testIds';
import { BotHistoryChart } from './BotHistoryChart';
import { CardFacts } from './CardFrame';

/**
 * Jest lifts the mock below above the imports and lets its factory use outer variables only if
 * their names begin with "mock".
 */
const mockApi = { queryGridProBalanceSequence: jest.fn() };
jest.mock('@/core/market/providerHooks', () => ({ useTradeAPI: () => mockApi }));

const bot = convertToExchangeOrder(SERVER_BOTS.gridV4) as BotOrder;
/**
 * Shared by all tests and not reset, so a later test starts with the last total sent here.
 */
const figures = new BehaviorSubject({ heldTotal: 1 });
/**
 * The parameter `of` hides the rxjs function of that name within this helper.
 */
const chart = (visible: boolean, of = bot) => (
  <BotHistoryChart bot={of} {...{ figures, visible }} earnCoin="USDT" trx_24h={0} trx_history={0} totalCost={1000} />
);

beforeEach(() => jest.useFakeTimers());

/**
 * Points lie 60 apart in `time_block`, and each balance is 1000 plus the profit, in line with the
 * `totalCost` of 1000 given to the chart.
 */
const answerWith = (points: number) => {
  const sequence = Array.from({ length: points }, (_, index) => ({
    time_block: 1_700_000_000 + 60 * index,
    profit: String(index),
    balance: String(1000 + index),
    transactions: '1',
  }));
  const history = { period_type: 1, previous_history_trx: 0, sequence };
  mockApi.queryGridProBalanceSequence.mockReturnValue(of(history));
};

// Nine points are the fewest that draw the line.
test.each([
  ['nothing but a quiet line', 8, 1],
  ['its line', 9, 0],
])('a bot with a history of few points shows %s', async (_, points, quiet) => {
  answerWith(points);
  openPage(() => chart(true));
  // An empty act lets pending promises and effects settle before the check.
  await act(async () => {});
  expect(screen.queryAllByTestId(botIds.youngChart)).toHaveLength(quiet);
});

test('the line ends at the first real price as soon as the card does, and then moves slowly', async () => {
  answerWith(20);
  openPage(() => chart(true));
  // Sends a total, lets the given time pass, and tells whether a label shows that total.
  const endsAfter = async (heldTotal: number, time: number) => {
    await act(async () => {
      figures.next({ heldTotal });
      jest.advanceTimersByTime(time);
    });
    return screen.queryAllByLabelText(new RegExp(`${heldTotal}`)).length > 0;
  };
  expect(await endsAfter(-3.25, 1000)).toBe(true);
  // The second total isn't reached within a second; the next line gives it ten more.
  expect(await endsAfter(-4.75, 1000)).toBe(false);
  expect(await endsAfter(-4.75, 10_000)).toBe(true);
});

// In the case of both, a tenth of the 10 taken out is the maker's: 10 - 1 leaves 9, and 1.5 - 1
// leaves 0.50 of the profit share.
test.each([
  ['profit that was taken out', { profit_withdrawn: '2.14' }, 'Without the 2.14 USDT of profit taken out'],
  [
    'a loss that left with money',
    { profit_withdrawn: '-2.14' },
    'Without the loss of 2.14 USDT on the money taken out',
  ],
  ["the maker's part", { profit_withdrawn: '0', share_profit: '1.5' }, 'Before the profit share of 1.50 USDT'],
  [
    'both',
    { profit_withdrawn: '10', share_ratio: '0.1', share_profit: '1.5' },
    'Without the 9 USDT of profit taken out · Before the profit share of 0.50 USDT',
  ],
  ['nothing', { profit_withdrawn: '0' }, undefined],
])('the history of a closed bot leaves out %s, and says so', async (_, data, note) => {
  answerWith(20);
  const record = changedBot(SERVER_BOTS.gridV4, { ...data, profit_reinvest: '0', closed_price: '62000' });
  const closed = convertToExchangeOrder({ ...record, status: 'canceled' }) as BotOrder;
  openPage(() => chart(true, closed));
  await act(async () => {});
  // A missing note gives undefined here, which is what the last case expects.
  expect(screen.queryByTestId(botIds.chartNote)?.props.children).toBe(note);
});

test.each([true, false])('a card that waits turns its sign only while somebody sees it: %s', async (visible) => {
  mockApi.queryGridProBalanceSequence.mockReturnValue(NEVER);
  // Never settles, so the card's facts keep waiting just as the chart does.
  const load = () => new Promise<never>(() => {});
  registerBotKind({ orders: { grid_v4: { name: 'grid_trading_v3', load } }, forms: {}, lines: {} });
  openPage(() => (
    <>
      {chart(visible)}
      <CardFacts bot={bot} visible={visible} />
    </>
  ));
  await act(async () => {});
  // One sign from the chart and one from the facts, and none while the card is off screen.
  expect(screen.UNSAFE_queryAllByType(ChasingDots)).toHaveLength(visible ? 2 : 0);
});
