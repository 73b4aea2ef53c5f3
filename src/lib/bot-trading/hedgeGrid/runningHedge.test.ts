/*
 * Checks what a user is told about a hedge grid that already runs: the warnings before profit is
 * taken out, the values with which a stop is edited, and the outcome of a margin transfer that
 * doesn't finish. The orders come from a server fixture whose two grids are replaced, so each case
 * names only the fields it depends on. The transfer test replaces the calls to the exchange and
 * moves a fake clock.
 */
import { act, renderHook } from '@testing-library/react-native';
import { of } from 'rxjs';
import { botTransfers } from '../../trade/api/botTransfers';
import { futuresGridCalls } from '../../trade/api/futuresGridCalls';
import { installTrader } from '../../trade/api/testing';
import { changedBot, SERVER_BOTS } from '../../trade/fixtures';
import type { TransferOutcome } from '../../trade/followTransfer';
import { orderOf } from '../../trade/profit/testing';
import type { WireTransferRecord } from '../../trade/wireBotAnswers';
import { $st } from '../testing';
import type { HedgeGridOrder } from './detailFigures';
import { useHedgeGridMarginCheckInfo } from './marginTransfer';
import { getGridHedgeFuturesTpSlTrendInfo } from './sideStops';
import { withdrawalRisks } from './withdrawProfit';

/**
 * `more` is spread last, so a case can override any of these fields. The open price has six
 * decimals, one more than the sheet shows by default, which makes its rounding visible.
 */
const half = (top: string, bottom: string, more: object = {}) => ({
  status: 'open',
  strategy_status: 'running',
  base: 'BTC',
  quote: 'USDT',
  top,
  bottom,
  position_open_price: '101.234561',
  ...more,
});
/** A hedge grid that is long from 90 to 110 and short from 100 to 120. */
const hedge = (long: object | null = {}, short: object | null = {}) =>
  orderOf(
    changedBot(SERVER_BOTS.gridV4FuturesHedgeGrid, {
      long: long && half('110', '90', long),
      short: short && half('120', '100', short),
    }),
  ) as HedgeGridOrder;
/**
 * A trigger price without a trigger time: the grid waits for its start, so `withdrawalRisks`
 * doesn't count its prices.
 */
const WAITING = { condition: '130', condition_direction: 1, trigger_time: null };

// The range warning goes before the stop-loss warning, so the stop cases keep both prices outside
// 90 to 120. In the waiting case only 90 to 110 counts, and 119 lies outside it. A stop is late
// from equality on: long at 60 warns for a stop of 60, 59 doesn't, and short at 140 warns for a
// stop of 140.
it.each<[string, HedgeGridOrder, [down: string, up: string], string]>([
  ['is far from both', hedge(), ['50', '150'], ''],
  ['could close the short position among its prices', hedge(), ['50', '119'], 'hedge_grid_liquid_tips_up'],
  ['could close both among their prices', hedge(), ['91', '119'], 'hedge_grid_liquid_tips_in'],
  ['could close a position that isn’t there yet', hedge({}, WAITING), ['50', '119'], ''],
  [
    'comes before the long stop-loss',
    hedge({ loss_stop: '60' }),
    ['60', '150'],
    'hedge_grid_profit_transfer_long_sl_warn',
  ],
  ['comes after it', hedge({ loss_stop: '60' }), ['59', '150'], ''],
  [
    'comes before both stop-losses',
    hedge({ loss_stop: '60' }, { loss_stop: '140' }),
    ['61', '140'],
    'hedge_grid_profit_transfer_sl_warn',
  ],
  // A liquidation price of 0 means that there is none.
  ['can’t close the short position at all', hedge({}, { loss_stop: '140' }), ['50', '0'], ''],
  [
    'has nothing to do with a stop that counts profit',
    hedge({ loss_stop: '60', loss_stop_type: 'profit_amount' }),
    ['61', '150'],
    '',
  ],
])('without some profit the margin %s', (_name, order, [down, up], text) => {
  const check = {
    check_result: true,
    long_estimate_liquidation_price_after: down,
    short_estimate_liquidation_price_after: up,
  };
  expect(withdrawalRisks(order.exchangeGridV4FuturesHedgeGridOrder, check, $st).warningText).toBe(text);
});

// The short grid is null here, which is why the last question about it has no answer. The average
// price of 101.234561 becomes 101.23457, since it is rounded up and not to the nearest value.
it('a stop is changed from what its grid has', () => {
  const exchangeOrder = hedge({ profit_stop: '130', profit_stop_type: 'price', loss_stop: '60' }, null);
  const info = (currentTrend: 'long' | 'short', type: 'tp' | 'sl') =>
    getGridHedgeFuturesTpSlTrendInfo({ exchangeOrder, currentTrend, type, $st });
  expect(info('long', 'tp')).toMatchObject({ price: '130', stop_type: 'price', top: '110', avgOpenPrice: '101.23457' });
  expect(info('long', 'sl')).toMatchObject({ price: '60', liquidTitle: 'hedge_grid_long_liquid_label' });
  expect(info('short', 'sl')).toBeUndefined();
});

it('margin that is still under way after the last question is told so, and is never sent again', () => {
  // The clock has to be replaced before the transfer starts, or its waiting would run on real
  // timers.
  jest.useFakeTimers();
  installTrader();
  jest.spyOn(futuresGridCalls, 'hedgeGridMarginSettingCheckAPI').mockReturnValue(of({ check_result: true }));
  const send = jest.spyOn(botTransfers, 'transferProfit').mockReturnValue(of({ transfer_id: '1' }));
  // Each query gets this same pending record, so following the transfer never sees it end.
  const record = { transfer_id: '1', status: 'pending' } as WireTransferRecord;
  jest.spyOn(botTransfers, 'queryTransferRecord').mockReturnValue(of([record]));
  const inputs = { exchangeOrder: hedge(), type: 'in', extra_margin: '50', currentPrice: '100', $st } as const;
  const { result } = renderHook(() => useHedgeGridMarginCheckInfo(inputs));
  const outcomes: TransferOutcome[] = [];
  act(() => void result.current.submit().subscribe((outcome) => outcomes.push(outcome)));
  // After 104 seconds there is still no outcome; 2 seconds later there is exactly one, so the
  // following gives up in between.
  act(() => jest.advanceTimersByTime(104_000));
  expect(outcomes).toEqual([]);
  act(() => jest.advanceTimersByTime(2000));
  expect(outcomes).toEqual([{ state: 'pending' }]);
  // Only the state of the transfer is asked for again. A second send could move the margin twice.
  expect(send).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
