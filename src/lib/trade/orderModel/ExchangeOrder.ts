import { ExchangeOrderType } from '../wireOrderTypes';
import { _convertToCMFSAOrderInfo, _convertToFSAOrderInfo, _convertToReverseFSAOrderInfo } from './arbitrage';
import type { BotFacts } from './botFacts';
import { _convertToBitfinexCertificateOrderInfo } from './certificate';
import {
  convertRecurringBuy,
  convertSmartTrade,
  convertStopLimit,
  convertStopLimitPro,
  convertTrailingStop,
  convertTwap,
} from './conditionalOrders';
import { _convertToEnhancedAipOrderInfo } from './enhancedAip';
import { _convertToGridOrderInfo, _convertToIGOrderInfo } from './firstGrids';
import { _convertGridV4FuturesToInnerOrderInfo, _convertHedgeGridToInnerOrderInfo } from './futuresGrid';
import {
  _convertGridV3ToInnerOrderInfo,
  _convertGridV4ToInnerOrderInfo,
  _convertGridV5ToInnerOrderInfo,
  _convertToInnerOrderInfo,
} from './gridRecord';
import { _convertToMTGOrderInfo } from './martingale';
import { _convertToSROrderInfo } from './rebalance';
import { _convertToSCOrderInfo } from './smartCopy';
import type { SpotOrder } from './spotOrders';

/**
 * Every kind of bot: the field that its own figures stand under, and how they are read from the server's record.
 * The order types below follow from this table, so a new kind is one more row.
 */
export const BOT_KINDS = {
  [ExchangeOrderType.twap]: { field: 'exchangeTWAPOrder', convert: convertTwap },
  [ExchangeOrderType.aip]: { field: 'exchangeAIPOrder', convert: convertRecurringBuy },
  [ExchangeOrderType.ig]: { field: 'exchangeIGOrder', convert: _convertToIGOrderInfo },
  [ExchangeOrderType.grid]: { field: 'exchangeGridOrder', convert: _convertToGridOrderInfo },
  [ExchangeOrderType.trailingStop]: { field: 'exchangeTrailingStopLimitOrder', convert: convertTrailingStop },
  [ExchangeOrderType.stopLimit]: { field: 'exchangeStopLimitOrder', convert: convertStopLimit },
  [ExchangeOrderType.gridV3]: { field: 'exchangeGridV3Order', convert: _convertGridV3ToInnerOrderInfo },
  [ExchangeOrderType.gridV4]: { field: 'exchangeGridV4Order', convert: _convertGridV4ToInnerOrderInfo },
  [ExchangeOrderType.gridV5]: { field: 'exchangeGridV5Order', convert: _convertGridV5ToInnerOrderInfo },
  [ExchangeOrderType.gridV4Futures]: {
    field: 'exchangeGridV4FuturesOrder',
    convert: _convertGridV4FuturesToInnerOrderInfo,
  },
  [ExchangeOrderType.gridV4FuturesHedgeGrid]: {
    field: 'exchangeGridV4FuturesHedgeGridOrder',
    convert: _convertHedgeGridToInnerOrderInfo,
  },
  [ExchangeOrderType.gridPro]: { field: 'exchangeGridProOrder', convert: _convertToInnerOrderInfo },
  [ExchangeOrderType.gridClassic]: { field: 'exchangeGridClassicOrder', convert: _convertToInnerOrderInfo },
  [ExchangeOrderType.gridShort]: { field: 'exchangeShortGridOrder', convert: _convertToInnerOrderInfo },
  [ExchangeOrderType.gridLoan]: { field: 'exchangeLoanGridOrder', convert: _convertToInnerOrderInfo },
  [ExchangeOrderType.gridLeverage]: { field: 'exchangeLeverageGridOrder', convert: _convertToInnerOrderInfo },
  [ExchangeOrderType.gridFuture]: { field: 'exchangeFutureGridOrder', convert: _convertToInnerOrderInfo },
  [ExchangeOrderType.gridLeverageShort]: {
    field: 'exchangeLeverageShortGridOrder',
    convert: _convertToInnerOrderInfo,
  },
  [ExchangeOrderType.SL_Pro]: { field: 'exchangeSLProOrder', convert: convertStopLimitPro },
  [ExchangeOrderType.smartTrade]: { field: 'exchangeSmartTradeOrder', convert: convertSmartTrade },
  [ExchangeOrderType.fsa]: { field: 'exchangeFSAOrder', convert: _convertToFSAOrderInfo },
  [ExchangeOrderType.cm_fsa]: { field: 'exchangeCMFSAOrder', convert: _convertToCMFSAOrderInfo },
  [ExchangeOrderType.reverse_fsa]: { field: 'exchangeReverseFSAOrder', convert: _convertToReverseFSAOrderInfo },
  [ExchangeOrderType.SR]: { field: 'exchangeSROrder', convert: _convertToSROrderInfo },
  [ExchangeOrderType.martingale]: { field: 'exchangeMTGOrder', convert: _convertToMTGOrderInfo },
  [ExchangeOrderType.SC]: { field: 'exchangeSCOrder', convert: _convertToSCOrderInfo },
  [ExchangeOrderType.enhanced_aip]: { field: 'exchangeEnhancedAipOrder', convert: _convertToEnhancedAipOrderInfo },
  [ExchangeOrderType.bitfinex_certificate]: {
    field: 'exchangeBitfinexCertificateOrder',
    convert: _convertToBitfinexCertificateOrderInfo,
  },
} as const;

type BotKinds = typeof BOT_KINDS;
export type BotType = keyof BotKinds;

/** The figures of one kind of bot. */
export type InnerRecord<T extends BotType = BotType> = ReturnType<BotKinds[T]['convert']>;

export type BotOrder<T extends BotType = BotType> = {
  [K in T]: BotFacts & {
    orderType: K;
    /** The server's record, kept whole: pushes that carry some fields are merged into it. */
    originOrderData: Parameters<BotKinds[K]['convert']>[0];
  } & { [F in BotKinds[K]['field']]: InnerRecord<K> };
}[T];

/** Every order and bot that a screen shows. Which figures it has depends on `orderType`. */
export type ExchangeOrder = BotOrder | SpotOrder;

/** The orders of one type, by the type's name: `OrderOf<'gridV4'>`. */
export type OrderOf<K extends keyof typeof ExchangeOrderType> = Extract<
  ExchangeOrder,
  { orderType: (typeof ExchangeOrderType)[K] }
>;
