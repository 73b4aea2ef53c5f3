/*
 * Checks which prices the profit of a bot needs, and when the hook asks the trade service for
 * them. Bot records pass through `convertToExchangeOrder` first, so the expected pairs depend on
 * that conversion as well as on `pairsOfOrders`.
 */
import { renderHook } from '@testing-library/react-native';
import { type Observable, of } from 'rxjs';
import type { TickerRecord } from '@/lib/quotation/ticker';
import { changedBot, SERVER_BOTS } from '@/lib/trade/fixtures';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import { pairsOfOrders, useBotOrdersTickerRest } from './botOrderTickers';

const { gridV4, reverse_fsa, SR, martingale, SC } = SERVER_BOTS;
const OWN = 'zorvik.v2';

it.each([
  ['a grid', gridV4, ['zorvik.v2 BTC/USDT']],
  ['an arbitrage bot with its futures leg', reverse_fsa, ['zorvik.v2 BTC/USDT', 'zorvik.rozarid.swap BTC/USDT']],
  ['a portfolio', SR, ['zorvik.v2 BTC/USDT', 'zorvik.v2 ETH/USDT']],
  ['a portfolio that holds its quote coin', changedBot(martingale, { portfolio: [{ base: 'USDT' }] }), []],
  [
    'a copied futures position under its own name',
    changedBot(SC, { portfolio: [{ base: 'BTC', trade_base: 'BTC.PERP' }] }),
    ['zorvik.v2 BTC.PERP/USDT'],
  ],
])('the profit of %s needs these prices', (_bot, record, pairs) => {
  const order = convertToExchangeOrder(record);
  // The same order is given twice to show that equal pairs merge. The market is part of the key,
  // so the two legs of the arbitrage bot stay apart although both are BTC/USDT.
  const needed = pairsOfOrders(order ? [order, order] : [], OWN);
  expect(needed.map(({ market, base, quote }) => `${market} ${base}/${quote}`)).toEqual(pairs);
});

it('asks for the prices once for each refresh, and keeps them when an answer fails', () => {
  // Each request takes the next answer. The second is empty, which the hook treats as a failure
  // and filters out, so the price 1 remains.
  const answers: Partial<TickerRecord>[][] = [[{ exchange: OWN, base: 'BTC', quote: 'USDT', latest: 1 }], []];
  const service = { queryTickerWithSymbolList: jest.fn(() => of(answers.shift()) as Observable<TickerRecord[]>) };
  const order = convertToExchangeOrder(gridV4);
  const { result, rerender } = renderHook(
    (key: number) => useBotOrdersTickerRest(service, key, order ? [order] : [], true),
    { initialProps: 1 },
  );
  // The order list is a new array on each render, but its pairs are compared as text, so the same
  // key causes no request.
  rerender(1);
  rerender(2);
  expect(service.queryTickerWithSymbolList).toHaveBeenCalledTimes(2);
  expect(result.current?.get('zorvik.v2/BTC/USDT')?.latest).toBe(1);
});
