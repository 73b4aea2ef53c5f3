/*
 * Renders the tip for a grid with a loan at a fixed price of 60,000 and varies only the
 * liquidation data.
 */
import { screen } from '@testing-library/react-native';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { openPage } from '@/ui/testing';
import type { MarginGrid } from '../pairGrid';
import { gridCardIds } from '../testIds';
import { DebtTip } from './DebtTip';

jest.mock('@/lib/quotation/tickerHooks', () => ({ useTicker: () => ({ latest: 60_000 }) }));

// The distance is measured against the liquidation price. From 55,000 it is 5,000 / 55,000, or
// 9.09%, and from 66,000 it is 6,000 / 66,000, also 9.09%; both are under the limit of 15%. From
// 50,000 it is 20%, so no tip appears. A direction of 0 hides the tip even at a near price.
test.each([
  ['far away', { liquidation_price: '50000', liquidation_direction: '-1' }, undefined],
  ['near', { liquidation_price: '55000', liquidation_direction: '-1' }, /9\.09%/],
  ['near above', { liquidation_price: '66000', liquidation_direction: '1' }, /9\.09%/],
  ['not known', { liquidation_direction: '-1' }, undefined],
  ['nowhere', { liquidation_price: '55000', liquidation_direction: '0' }, undefined],
])('who owes coins is warned while the price of a liquidation is near: %s', (_, data, text) => {
  const bot = convertToExchangeOrder(changedBot(SERVER_BOTS.gridLoan, data)) as MarginGrid;
  openPage(() => <DebtTip bot={bot} visible />);
  const tip = screen.queryByTestId(gridCardIds.debtTip);
  if (text) expect(tip).toHaveTextContent(text);
  else expect(tip).toBeNull();
});
