/*
 * Renders the settings tab inside its context, with a running bot built from a server record, and
 * checks the text of the rows. The cases cover figures that must keep all their digits and a bot
 * that has not bought anything.
 */
import { screen } from '@testing-library/react-native';
import { serverBot } from '@/lib/trade/fixtures';
import { orderOf } from '@/lib/trade/profit/testing';
import { openPage } from '@/ui/testing';
import { coinOf, type RecurringBuy, type RecurringCoin } from '../recurringBot';
import { ParametersPage } from './ParametersPage';
import { RecurringDetailContext } from './recurringDetail';
import { recurringDetailIds as ids } from './testIds';

/**
 * The limit ends in a 0 on purpose: the text should keep the digits up to 5 and drop that last
 * one.
 */
const COIN = { base: 'BTC', interval: '86400', per_volume: '25.5', price_limit: '0.123450' };

/**
 * Fields of `coin` win over those in `COIN`, so each test names only what it is about. The context
 * is needed, as `useRecurringDetail` throws without it.
 */
function open(coin: object): void {
  const bot = orderOf(
    serverBot('enhanced_aip', { status: 'running', portfolio: [{ ...COIN, ...coin }] }, { status: 'open' }),
  ) as RecurringBuy;
  const detail = { bot, coin: coinOf(bot) as RecurringCoin };
  openPage(() => (
    <RecurringDetailContext value={detail}>
      <ParametersPage />
    </RecurringDetailContext>
  ));
}

// The space after 0.12345 in the pattern proves that no further digit follows before the unit.
test('limits and bought coins stand there to the last digit', () => {
  open({ raw_base_amount: '0.41503', average_price: '3210.88', order_count: 4, first_trade_time: Date.now() });
  expect(screen.getByTestId(ids.parameter('adjustParam'))).toHaveTextContent(/0\.12345 /);
  expect(screen.getByTestId(ids.facts)).toHaveTextContent(/0\.41503 BTC/);
});

// With a count of 0 the card must not fall back to the time when the bot was made. Any year from
// 2000 to 2099 in the text would show that it did.
test('a bot whose buys were all left out has no first one', () => {
  open({ raw_base_amount: '0', average_price: '0', order_count: 0 });
  expect(screen.getByTestId(ids.facts)).not.toHaveTextContent(/20\d\d/);
});
