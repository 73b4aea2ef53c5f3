/*
 * Checks which balance hint a recurring buy's card shows when another bot draws on the same coin.
 * The balance is mocked at 1000, two bots are built from a server fixture with chosen costs and
 * buy times, and both are put in the list that CardHints reads. The table varies just the second
 * bot.
 */
import { screen } from '@testing-library/react-native';
import { ListedBotsProvider } from '@/features/bots';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { openPage } from '@/ui/testing';
import type { RecurringBuy } from '../recurringBot';
import { CardHints } from './CardHints';

// The rest of the module stays real, so the order of the buys and the mocked 1000 decide the hint.
jest.mock('@/core/balances/balanceHooks', () => ({
  ...jest.requireActual('@/core/balances/balanceHooks'),
  useCoinBalance: () => ({ available: '1000' }),
}));

const HOUR = 3_600_000;

/**
 * Builds a bot with an interval of 86400 seconds whose next buy is inHours away, by dating its
 * first buy a day before that. With inHours 2 the first buy was 22 hours ago, so the next one
 * falls in 2 hours.
 */
function daily(qv_order_id: string, per_volume: string, inHours: number): RecurringBuy {
  const first_trade_time = Date.now() + (inHours - 24) * HOUR;
  const portfolio = [{ base: 'BTC', interval: '86400', per_volume, first_trade_time }];
  const record = changedBot(SERVER_BOTS.enhanced_aip, { portfolio }, { qv_order_id, status: 'open' });
  return TradeUtils.convertToExchangeOrder(record) as RecurringBuy;
}

// At 950 an hour earlier, 50 is left for a buy of 100. At 950 an hour later, the own buy is paid
// first. A bot that needs 1050 can't take anything from 1000, so it doesn't starve this one. At
// 30, both spend 130 a day, and the balance must outlast the week in which a hint is due.
test.each([
  ['buys before it, and leaves too little', '950', 1, /^Your other bots spend/],
  ['buys after it', '950', 3, /^Your 1,000 USDT lasts for 1 more day/],
  ['can’t pay its own buy', '1050', 1, /^Your 1,000 USDT lasts for 1 more day/],
  ['leaves enough', '30', 1, undefined],
])('the card of a bot that buys for 100 in two hours, where another %s', (_, cost, inHours, text) => {
  const bot = daily('1', '100', 2);
  openPage(() => (
    <ListedBotsProvider value={[bot, daily('2', cost, inHours)]}>
      <CardHints bot={bot} visible />
    </ListedBotsProvider>
  ));
  // Both balance texts begin with "Your", so this also catches two hints shown at once.
  const hints = screen.queryAllByText(/^Your /);
  expect(hints).toHaveLength(text ? 1 : 0);
  if (text) expect(hints[0]).toHaveTextContent(text);
});
