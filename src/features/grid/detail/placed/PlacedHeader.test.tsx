/*
 * Checks which figures PlacedHeader shows for several kinds of grid, through the text of the whole
 * card.
 */
import { screen } from '@testing-library/react-native';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { openPage } from '@/ui/testing';
import { gridFacts, type PairGrid } from '../../pairGrid';
import { OrderDetailEnvContext } from '../orderDetailEnv';
import { gridDetailIds } from '../testIds';
import { PlacedHeader } from './PlacedHeader';

// A zero balance hides the average cost of a long grid but not the average sale of a short one.
// The balance of -0.1 is shown as 0.1, without its sign. For gridV4 the text ends after the quote
// amount, as the cost isn't in the card.
test.each([
  ['gridPro', 'open', '0.1', /Average cost61,234.50$/],
  ['gridPro', 'open', '0', /Average cost--$/],
  ['gridShort', 'open', '0', /Average sale61,234.50$/],
  ['gridFuture', 'open', '-0.1', /BTC to sell0.1USDT/],
  ['gridV4', 'open', '0.1', /USDT to buy with[\d.,]+$/],
  ['gridPro', 'canceled', '0.1', /Average cost--$/],
] as const)('above the orders of a %s that is %s stands what its %s coins have cost', (kind, status, held, text) => {
  const record = changedBot(SERVER_BOTS[kind], { avg_open_price: '61234.5', base_amount: held }, { status });
  const bot = convertToExchangeOrder(record) as PairGrid;
  openPage(() => (
    <OrderDetailEnvContext value={{ bot, grid: gridFacts(bot), reload() {} }}>
      <PlacedHeader />
    </OrderDetailEnvContext>
  ));
  expect(screen.getByTestId(gridDetailIds.coins)).toHaveTextContent(text);
});
