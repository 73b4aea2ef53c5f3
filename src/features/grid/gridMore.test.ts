import { AppState } from '@/core/store/AppState';
import type { Desk } from '@/features/bots';
import { SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { gridMore } from './gridMore';
import type { PairGrid } from './pairGrid';

test('money can be added to an older grid unless the exchange has switched that off', () => {
  const tradeConfig: { grid_v3_add_position_disable?: boolean } = {};
  jest.spyOn(AppState, 'getState').mockReturnValue({ tradeConfig } as never);
  const offered = (type: 'gridV3' | 'gridV4') =>
    gridMore(convertToExchangeOrder(SERVER_BOTS[type]) as PairGrid, {} as Desk).map((operation) => operation.type);
  expect(offered('gridV3')).toContain('addPosition');
  tradeConfig.grid_v3_add_position_disable = true;
  expect(offered('gridV3')).not.toContain('addPosition');
  expect(offered('gridV3')).toContain('release');
  expect(offered('gridV4')).toContain('addPosition');
});
