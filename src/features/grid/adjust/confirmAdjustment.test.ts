/*
 * Checks that the warnings are worked out again for each price. confirmAtPrice is mocked, so no
 * sheet opens; the test takes the function that builds the question from its second argument and
 * calls it with prices of its own.
 */
import type { Desk } from '@/features/bots';
import { gridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { $st, GRID_FORM } from '@/lib/bot-trading/testing';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import { TradeUtils } from '@/lib/trade/TradeUtils';
import { StackSheetContextInterfaceDefault } from '@/ui/sheets/StackBottomSheet';
import { confirmAtPrice } from '../confirmAtPrice';
import type { AdjustedGrid } from './adjustOperation';
import { confirmAdjustment } from './confirmAdjustment';

jest.mock('../confirmAtPrice', () => ({ confirmAtPrice: jest.fn() }));

test('a new range warns of the coin that the bot holds outside it, as the price moves', () => {
  const params = gridUserParams(
    GRID_FORM,
    { fee: { fee: '0.001', error: '' }, minInvest: '50' },
    { realMaxGrids: 500 },
  );
  const bot = TradeUtils.convertToExchangeOrder(SERVER_BOTS.gridV4) as AdjustedGrid['bot'];
  const desk = { sheet: StackSheetContextInterfaceDefault, $st } as Desk;
  confirmAdjustment({ params, addQuoteAmount: '0' }, { bot, desk });
  const question = jest.mocked(confirmAtPrice).mock.calls[0]?.[1];
  // The list of warnings has empty places for those that do not apply, hence the filter.
  const warningsAt = (latest: number) => question?.({ latest }).warnings?.filter(Boolean) ?? [];
  // The form's range is 100 to 200: 99 lies below it and names the base coin, 201 lies above it
  // and names the quote coin, and 150 lies inside.
  expect(warningsAt(99)).toContain('grid_outside_range BTC');
  expect(warningsAt(150).join()).not.toContain('grid_outside_range');
  expect(warningsAt(201)).toContain('grid_outside_range USDT');
});
