import type { NewFuturesTrade } from '@/lib/trade/wireFuturesTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { BotKind } from '../BotKind';
import { createFuturesTrade } from './createFuturesTrade';
import { simpleFutures } from './simpleFutures';

const { futures_lite, futures_smart_trade } = ExchangeOrderType;

/** Bots with one position and its stops, or with several positions that share one margin. */
export const futuresTradeKind: BotKind = {
  types: [futures_lite, futures_smart_trade],
  services: [simpleFutures],
  create: createFuturesTrade,
  /** Uses Bitcoin for a coin that has no contract. */
  example({ futures }, { base }, type) {
    const one = futures.contracts.find(`${base}.PERP/USDT`) ? base : 'BTC';
    const other = one === 'ETH' ? 'BTC' : 'ETH';
    const holding = (coin: string, side: 'buy' | 'sell') =>
      ({ base: `${coin}.PERP`, leverage: 3, side, mode: 'market', tp_sl: '' }) as const;
    const portfolio = [holding(one, 'buy'), ...(type === futures_lite ? [] : [holding(other, 'sell')])];
    const order: NewFuturesTrade = { quote_invest: '200', portfolio };
    return { request: { quote: 'USDT', qv_order_data: order }, coins: { USDT: '200' } };
  },
};
