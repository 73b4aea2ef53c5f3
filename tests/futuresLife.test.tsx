/*
 * Takes one position through its whole life in both position modes and with both kinds of margin.
 * Trades go through the API, while a page of hooks stays mounted and must show each result by
 * itself. The sandbox sets the prices that trigger the stop-loss and the closing by force. At the
 * end the cash flows must add up to the balance, and the sandbox's totals must be what they were
 * before the first trade.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native/pure';
import { firstValueFrom, switchMap } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { usePositionsList } from '@/lib/futures/account/accountHooks';
import { getPositionSide } from '@/lib/futures/account/orderRules';
import type { FuturesPosition } from '@/lib/futures/account/positions';
import { FuturesApi } from '@/lib/futures/api/futuresApi';
import { reverseAction } from '@/lib/futures/entry/reversePosition';
import { useTriggerOrders } from '@/lib/futures/orders/orderHooks';
import { TPSLUtils } from '@/lib/futures/stops/stopRules';
import { usePositionTPSLParams } from '@/lib/futures/stops/usePositionTPSLParams';
import type { Sandbox } from '../sandbox/server';
import { command, send } from '../sandbox/testClient';
import { endFutures, enterTrader, startFutures } from './futuresApp';

const symbol = 'BTC.PERP/USDT';
const PRICE = '60000';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

const totals = () => send(sandbox, '/sandbox/totals', { method: 'GET' });
const price = (of: string, value: string) => command(sandbox, 'prices', { symbol: of, price: value });

/** Sets a stop-loss as somebody does who types its price. */
async function stopAt(position: FuturesPosition, triggerPrice: string, isOneWay: boolean): Promise<void> {
  // Built once outside the hook, so that each render gets the same object and the same pair id.
  const stop = {
    mode: 'sl',
    position,
    latestPrice: PRICE,
    markPrice: PRICE,
    precision: 2,
    isOneWay,
    clientPairId: TPSLUtils.generatePairId(),
  } as const;
  const { result, unmount } = renderHook(() => usePositionTPSLParams(stop));
  await waitFor(() => expect(result.current.loading).toBe(false));
  act(() => result.current.changePrice(triggerPrice));
  // Validating sends nothing yet. It answers an executor, and only running that places the stop,
  // so both are joined into one step.
  await firstValueFrom(result.current.validate().pipe(switchMap(({ executor }) => executor())));
  unmount();
}

it.each([
  ['BUYSELL', 'CROSS', 'buy'],
  ['BUYSELL', 'ISOLATED', 'sell'],
  ['OPENCLOSE', 'CROSS', 'sell'],
  ['OPENCLOSE', 'ISOLATED', 'buy'],
] as const)(
  'in the mode %s with %s margin, what a %s opens grows, is reversed, stopped and closed by force, and no cent is lost',
  async (mode, margin, side) => {
    // Both prices are set anew, because the case before has left them where its positions were
    // stopped and closed by force.
    await price('BTC/USDT', PRICE);
    await price(symbol, PRICE);
    await enterTrader(sandbox);
    // Taken after the trader has entered, so money given on entering doesn't count as a
    // difference.
    const before = await totals();
    // Mode and margin are set while there is no position yet, so the trades below open under them.
    await firstValueFrom(FuturesApi.setPositionModeApi(mode));
    await firstValueFrom(FuturesApi.updateMarginType(symbol, margin));
    const page = renderHook(() => ({
      positions: usePositionsList().data?.positions,
      stops: useTriggerOrders({ triggerMode: 'TP_SL' }).data,
    }));
    // Waits until exactly these positions are shown; called without quantities, it waits until
    // there is none. It then answers the first position, for the next step to work on.
    const shows = async (...quantities: string[]) => {
      await waitFor(() =>
        expect(page.result.current.positions?.map(({ positionQuantity }) => positionQuantity)).toEqual(quantities),
      );
      return page.result.current.positions?.[0] as FuturesPosition;
    };
    // Shorts have negative quantities: after a sell, '0.02' is expected as '-0.02'.
    const sign = (quantity: string, of = side) => (of === 'buy' ? quantity : `-${quantity}`);
    const trade = (amount: string) => {
      const position_side = getPositionSide(mode, false, side);
      return firstValueFrom(FuturesApi.postCustomOrder({ symbol, type: 'market_qty', side, position_side, amount }));
    };

    await trade('0.01');
    await shows(sign('0.01'));
    await trade('0.01');
    const grown = await shows(sign('0.02'));

    await firstValueFrom(reverseAction(grown, PRICE));
    const other = side === 'buy' ? 'sell' : 'buy';
    // The size must stay and only the sign change: 0.02 becomes -0.02, not 0 as after a mere
    // closing.
    const reversed = await shows(sign('0.02', other));

    // A stop-loss lies on the losing side of 60000, so below it for a long and above it for a
    // short.
    const stop = other === 'buy' ? '59000' : '61000';
    await stopAt(reversed, stop, mode === 'BUYSELL');
    await waitFor(() => expect(page.result.current.stops).toMatchObject([{ trigger_price: stop }]));
    await price(symbol, stop);
    await shows();
    // The stop has to vanish with its position, or it could act on the next one.
    await waitFor(() => expect(page.result.current.stops).toEqual([]));

    await trade('0.1');
    const { maint_price } = await shows(sign('0.1'));
    // It is the price of BTC/USDT that is moved here, not the contract's own. Reaching maint_price
    // has to close the position without any order from the user.
    await price('BTC/USDT', maint_price);
    await shows();
    page.unmount();

    const { cashflows = [] } = await firstValueFrom(FuturesApi.queryTradeCashflowApi({ page_token: '', limit: 500 }));
    const { balances } = await firstValueFrom(FuturesApi.queryFutureBalance());
    // Transfers into the account are cash flows too, so the sum over the whole history must equal
    // the free balance to the last digit.
    const moved = SafeDecimal.sum(cashflows.flatMap(({ coins = [] }) => coins).map(({ amount }) => amount));
    expect(moved.toString()).toBe(balances?.[0]?.free);
    expect(await totals()).toBe(before);
  },
);
