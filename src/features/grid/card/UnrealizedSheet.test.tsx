/*
 * Opens the sheet about unrealized profit from a grid's card and checks which part of the result
 * it calls final. The hooks for orders and profit are replaced, so the three kinds of grid start
 * from the same numbers and differ only in how the sheet treats them.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { botIds } from '@/features/bots/testIds';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { hidden, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import type { PairGrid } from '../pairGrid';
import { gridRecordIds } from '../records/testIds';
import { gridCardIds } from '../testIds';
import { GridOrderCardBody } from './GridOrderCardBody';

/**
 * A negative `base_amount` makes this change a sale. Its profit of 5 is what the sheet should list
 * as final.
 */
const sale = { type: 'adjust_params', create_time: 1, base_amount: '-1', avg_price: '5', profit: '5' };

jest.mock('@/core/orders/liveOrderHooks', () => ({
  ...jest.requireActual('@/core/orders/liveOrderHooks'),
  // `sale` is read when the hook is called, not when the mock is set up.
  useOfBot: () => ({ data: [sale] }),
}));
jest.mock('@/core/orders/useOrderProfit', () => ({
  useOrderProfit: (order: object) => ({ order, profit: { unRealizedProfit: -7 } }),
}));

test.each([
  // The total is -7. Sales have earned 5 for good, so the coins that are left have lost 12.
  ['gridV4', 'Not final: moves with the price-12.00 USDT', 'Final, from your changes+5.00 USDT'],
  ['gridPro', 'Not final: moves with the price-7.00 USDT', undefined],
  ['gridLeverage', 'Not final: moves with the price-7.00 USDT', undefined],
] as const)('a press on what the coins of a %s have won tells what is final', async (kind, open, final) => {
  jest.useFakeTimers();
  // Each kind gets a `realized_profit` of 5, but only `gridV4` may subtract it. The other two must
  // still show -7.
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS[kind], { realized_profit: '5' })) as PairGrid;
  openPage(() => <GridOrderCardBody bot={bot} visible={false} />);
  await act(async () => fireEvent.press(screen.getByTestId(botIds.unrealized)));
  settle();
  expect(screen.getByTestId(gridCardIds.openProfit, hidden)).toHaveTextContent(open);
  expect(screen.queryAllByText(/^The interest on borrowed coins/, hidden)).toHaveLength(
    kind === 'gridLeverage' ? 1 : 0,
  );
  // A query that returns null is needed, because two of the kinds must not have this list at all.
  const changes = screen.queryByTestId(gridRecordIds.changeProfits, hidden);
  if (final) expect(changes).toHaveTextContent(final);
  else expect(changes).toBeNull();
  await act(async () => fireEvent.press(screen.getByText('Got it', hidden)));
  settle();
});
