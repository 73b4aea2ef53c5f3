import { act, renderHook } from '@testing-library/react-native';
import { of } from 'rxjs';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { GRID_FORM } from '../testing';
import type { GridProRequestParams } from './createRequest';
import { useMinInvest } from './serviceHooks';
import { checkCreateOrderByRemote } from './serviceQueries';

test('an open form learns what is enough when the exchange has refused its investment', () => {
  let least = '100';
  const answer = () => of({ result: false, reason: 'INSUFFICIENT_INVEST', min_quote_investment: least });
  const tradeAPI = { checkGridOrderCanCreate: answer } as unknown as TradeAPI;
  const grid = { ...GRID_FORM, fee: '0.001' };
  const { result } = renderHook(() => useMinInvest(grid, { market: 'spot', tradeAPI }));
  expect(result.current).toBe('105');
  // The price has moved.
  least = '200';
  act(() => {
    checkCreateOrderByRemote({} as GridProRequestParams, grid.symbol, 'spot', tradeAPI, grid.fee).subscribe();
  });
  expect(result.current).toBe('210');
});
