/*
 * Renders two hooks against stub APIs that answer synchronously, and checks when a changed input
 * leads to a new question and when none is asked.
 */
import { act, renderHook } from '@testing-library/react-native';
import { of } from 'rxjs';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import { GRID_FORM } from '../testing';
import type { GridProRequestParams } from './createRequest';
import { useGridMaxPerVolume, useMinInvest } from './serviceHooks';
import { checkCreateOrderByRemote } from './serviceQueries';

test('an open form learns what is enough when the exchange has refused its investment', () => {
  let least = '100';
  // Reads `least` at each call, so a later answer can differ while `tradeAPI`, a dependency of the
  // hook's memo, stays the same object.
  const answer = () => of({ result: false, reason: 'INSUFFICIENT_INVEST', min_quote_investment: least });
  const tradeAPI = { checkGridOrderCanCreate: answer } as unknown as TradeAPI;
  const grid = { ...GRID_FORM, fee: '0.001' };
  const { result } = renderHook(() => useMinInvest(grid, { market: 'spot', tradeAPI }));
  expect(result.current).toBe('105');
  // The price has moved, and the smallest investment with it.
  least = '200';
  // No props change here: the refusal alone alters the hook's question, which includes the refused
  // amounts, so 200 is fetched and shown as 210, again 5% more.
  act(() => {
    checkCreateOrderByRemote({} as GridProRequestParams, grid.symbol, 'spot', tradeAPI, grid.fee).subscribe();
  });
  expect(result.current).toBe('210');
});

test('what each order can trade is asked for only once there is a grid with money', () => {
  const queryGridMaxPerVolume = jest.fn(() => of('0.5'));
  const tradeAPI = { queryGridMaxPerVolume } as unknown as TradeAPI;
  const grid = { top: '200', bottom: '100', row: '3', quote_amount: '' };
  const { result, rerender } = renderHook(
    (params: typeof grid) => useGridMaxPerVolume(params, 'grid_v4', true, tradeAPI),
    {
      initialProps: grid,
    },
  );
  // Now there is money, but one price is below the two that `isRange` needs, so the question stays
  // empty.
  rerender({ ...grid, quote_amount: '50', row: '1' });
  expect(result.current).toEqual([undefined, undefined]);
  expect(queryGridMaxPerVolume).not.toHaveBeenCalled();
  rerender({ ...grid, quote_amount: '50' });
  expect(result.current).toEqual(['0.5', undefined]);
});
