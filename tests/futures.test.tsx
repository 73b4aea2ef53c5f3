/** @jest-environment node */
import { renderHook, waitFor } from '@testing-library/react-native/pure';
import { firstValueFrom } from 'rxjs';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FuturesApi } from '@/lib/futures/api/futuresApi';
import type { FuturesForm } from '@/lib/futures/entry/tradeParamsOf';
import { useFutureTradeParams } from '@/lib/futures/entry/useFutureTradeParams';
import type { Sandbox } from '../sandbox/server';
import { command } from '../sandbox/testClient';
import { contract, endFutures, enterTrader, positionsOf, startFutures } from './futuresApp';

const SYMBOL = 'BTC.PERP/USDT';
const PRICE = '60000';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startFutures();
});
afterAll(() => endFutures(sandbox));

const price = (symbol: string, value: string) => command(sandbox, 'prices', { symbol, price: value });

/** The order form, with the amount and side that somebody has entered. */
async function form(entered: Partial<FuturesForm>) {
  const values: FuturesForm = {
    symbolInfo: contract(SYMBOL),
    orderSide: 'buy',
    orderTypeUI: 'market',
    reduceOnly: false,
    postOnly: false,
    investSide: 'base',
    price: '',
    qty: '0.01',
    curPrice: PRICE,
    ...entered,
  };
  const { result, unmount } = renderHook(() => useFutureTradeParams(values));
  await waitFor(() => expect(result.current.canBuyDisplay).not.toBe(''));
  unmount();
  return result.current;
}

type Mode = 'BUYSELL' | 'OPENCLOSE';
type Margin = 'CROSS' | 'ISOLATED';

async function begin(mode: Mode, margin: Margin): Promise<void> {
  await enterTrader(sandbox);
  await price('BTC/USDT', PRICE);
  await price(SYMBOL, PRICE);
  await firstValueFrom(FuturesApi.setPositionModeApi(mode));
  await firstValueFrom(FuturesApi.updateMarginType(SYMBOL, margin));
}

const place = async (entered: Partial<FuturesForm>) => firstValueFrom((await form(entered)).createOrder());

describe.each<[Mode, Margin]>([
  ['BUYSELL', 'CROSS'],
  ['BUYSELL', 'ISOLATED'],
  ['OPENCLOSE', 'CROSS'],
  ['OPENCLOSE', 'ISOLATED'],
])('in the mode %s with %s margin', (mode, margin) => {
  it.each(['buy', 'sell'] as const)(
    'what was opened by a %s is closed at the price that was shown',
    async (orderSide) => {
      await begin(mode, margin);
      await place({ orderSide });
      const more = await form({ orderSide });
      await firstValueFrom(more.createOrder());
      const shown = new SafeDecimal(more.estLiqPrice);
      const [position] = await positionsOf();
      expect(position).toMatchObject({ maint_price: String(shown) });

      await price('BTC/USDT', String(shown.add(orderSide === 'buy' ? '0.01' : '-0.01')));
      expect(await positionsOf()).toHaveLength(1);
      await price('BTC/USDT', String(shown));
      expect(await positionsOf()).toHaveLength(0);
    },
  );

  it.each<[string, Partial<FuturesForm>]>([
    ['at the market', {}],
    ['at the market, by value', { investSide: 'quote' }],
    ['with a limit', { orderTypeUI: 'limit', price: PRICE }],
    ['with a limit, by value', { orderTypeUI: 'limit', price: '61000', investSide: 'quote' }],
  ])('the most that the form allows %s is accepted, for and against a position', async (_, entered) => {
    for (const orderSide of ['buy', 'sell'] as const) {
      await begin(mode, margin);
      await place({ orderSide: 'buy' });
      // The contract costs more than the coin, which its positions are valued by.
      await price(SYMBOL, '60600');
      const curPrice = '60600';
      const { canBuyDisplay } = await form({ ...entered, orderSide, curPrice });
      await place({ ...entered, orderSide, curPrice, qty: canBuyDisplay });
    }
  });
});
