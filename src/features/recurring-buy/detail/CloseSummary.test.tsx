/*
 * Renders the close card for a stopped recurring buy and checks its text in three cases: coins
 * sold with a profit share, coins sold without one, and coins kept. Each case builds a server
 * record, turns it into a bot with `orderOf`, and takes the coin from that bot, so the parsing of
 * the record is covered along with the card.
 */
import { screen } from '@testing-library/react-native';
import { serverBot } from '@/lib/trade/fixtures';
import { orderOf } from '@/lib/trade/profit/testing';
import { openPage } from '@/ui/testing';
import { coinOf, type RecurringBuy, type RecurringCoin } from '../recurringBot';
import { CloseSummary } from './CloseSummary';
import { recurringDetailIds as ids } from './testIds';

/**
 * Sold for 374.35 on an investment of 250, the profit is 124.35. A ratio of 0.1 takes 12.435,
 * shown as 12.43, and 361.915 is left, shown as 361.91: figures are cut, not rounded up.
 */
const SOLD = { current_quote_amount: '374.35', closed_quote_amount: '0', convert_into_earn_coin: true };
/**
 * Nothing was sold, so the 0.006 BTC counts at the close price: 0.006 * 60000 = 360, a profit of
 * 110 and a share of 11. There is no USDT to take it from, so 11 / 60000 BTC comes off the coins,
 * which leaves 0.00581666.
 */
const KEPT = { current_quote_amount: '0', closed_quote_amount: '0', convert_into_earn_coin: false };

// The second pattern uses a negative lookahead, so it fails if a row for the profit share shows up
// without a ratio.
test.each([
  ['sold', SOLD, '0', '0.1', /You got back361\.91 USDT.*Profit share12\.43/],
  ['sold, of no copy', SOLD, '0', undefined, /You got back374\.35 USDT(?!.*Profit share)/],
  ['kept', KEPT, '0.006', '0.1', /You got back0\.00581666 BTC.*Profit share11/],
])('a stopped copy tells what came back without the part of its maker: %s', (_, data, left, share_ratio, text) => {
  const coin = { base: 'BTC', closed_base_amount: '0.006', current_base_amount: left, closed_price: '60000' };
  const record = { ...data, share_ratio, quote_total_investment: '250', portfolio: [coin] };
  const bot = orderOf(serverBot('enhanced_aip', record, { status: 'canceled' })) as RecurringBuy;
  openPage(() => <CloseSummary bot={bot} coin={coinOf(bot) as RecurringCoin} />);
  expect(screen.getByTestId(ids.closing)).toHaveTextContent(text);
});
