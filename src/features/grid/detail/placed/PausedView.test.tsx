/*
 * Checks that the button to resume a paused grid is there for the owner and absent for a grid that
 * comes from copy trading.
 */
import { screen } from '@testing-library/react-native';
import * as bots from '@/features/bots';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { openPage } from '@/ui/testing';
import { gridDetailIds } from '../testIds';
import { PausedView } from './PausedView';

// Replaces a single hook and keeps the other exports real, since the view also takes useDesk from
// this module.
jest.mock('@/features/bots', () => ({ ...jest.requireActual('@/features/bots'), useFromCopyTrade: jest.fn() }));

test.each([
  ['its owner', false],
  ['nobody else', true],
])('%s can resume a paused grid', (_, isOfOthers) => {
  jest.mocked(bots.useFromCopyTrade).mockReturnValue(isOfOthers);
  openPage(() => <PausedView bot={convertToExchangeOrder(SERVER_BOTS.gridV3) as OrderOf<'gridV3'>} />);
  expect(screen.queryAllByTestId(gridDetailIds.resume)).toHaveLength(isOfOthers ? 0 : 1);
});
