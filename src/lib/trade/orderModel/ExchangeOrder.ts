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
import { _convertFSTOrderInfo } from './futuresTrade';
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

interface BotRow {
  /** Field of the order model that holds the bot's own figures. */
  field: string;
  /** Reads the bot's own figures from the server's record. */
  convert: (record: never) => object;
  /**
   * Whether the records tell why a bot has ended. For most other types the user only reads that the bot was canceled,
   * or that the balance was too low.
   */
  tellsReason: boolean;
}

/**
 * Every type of bot. The order types below follow from this table, and the valuation of bots (`BOT_WORTH`) asks for the
 * same types: without both a new type doesn't compile.
 */
export const BOT_KINDS = {
  [ExchangeOrderType.twap]: { field: 'exchangeTWAPOrder', convert: convertTwap, tellsReason: true },
  [ExchangeOrderType.aip]: { field: 'exchangeAIPOrder', convert: convertRecurringBuy, tellsReason: true },
  [ExchangeOrderType.ig]: { field: 'exchangeIGOrder', convert: _convertToIGOrderInfo, tellsReason: true },
  [ExchangeOrderType.grid]: { field: 'exchangeGridOrder', convert: _convertToGridOrderInfo, tellsReason: false },
  [ExchangeOrderType.trailingStop]: {
    field: 'exchangeTrailingStopLimitOrder',
    convert: convertTrailingStop,
    tellsReason: false,
  },
  [ExchangeOrderType.stopLimit]: { field: 'exchangeStopLimitOrder', convert: convertStopLimit, tellsReason: false },
  [ExchangeOrderType.gridV3]: {
    field: 'exchangeGridV3Order',
    convert: _convertGridV3ToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.gridV4]: {
    field: 'exchangeGridV4Order',
    convert: _convertGridV4ToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.gridV5]: {
    field: 'exchangeGridV5Order',
    convert: _convertGridV5ToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.gridV4Futures]: {
    field: 'exchangeGridV4FuturesOrder',
    convert: _convertGridV4FuturesToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.gridV4FuturesHedgeGrid]: {
    field: 'exchangeGridV4FuturesHedgeGridOrder',
    convert: _convertHedgeGridToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.gridPro]: { field: 'exchangeGridProOrder', convert: _convertToInnerOrderInfo, tellsReason: true },
  [ExchangeOrderType.gridClassic]: {
    field: 'exchangeGridClassicOrder',
    convert: _convertToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.gridShort]: {
    field: 'exchangeShortGridOrder',
    convert: _convertToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.gridLoan]: {
    field: 'exchangeLoanGridOrder',
    convert: _convertToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.gridLeverage]: {
    field: 'exchangeLeverageGridOrder',
    convert: _convertToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.gridFuture]: {
    field: 'exchangeFutureGridOrder',
    convert: _convertToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.gridLeverageShort]: {
    field: 'exchangeLeverageShortGridOrder',
    convert: _convertToInnerOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.SL_Pro]: { field: 'exchangeSLProOrder', convert: convertStopLimitPro, tellsReason: true },
  [ExchangeOrderType.smartTrade]: { field: 'exchangeSmartTradeOrder', convert: convertSmartTrade, tellsReason: true },
  [ExchangeOrderType.fsa]: { field: 'exchangeFSAOrder', convert: _convertToFSAOrderInfo, tellsReason: true },
  [ExchangeOrderType.cm_fsa]: { field: 'exchangeCMFSAOrder', convert: _convertToCMFSAOrderInfo, tellsReason: true },
  [ExchangeOrderType.reverse_fsa]: {
    field: 'exchangeReverseFSAOrder',
    convert: _convertToReverseFSAOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.SR]: { field: 'exchangeSROrder', convert: _convertToSROrderInfo, tellsReason: true },
  [ExchangeOrderType.martingale]: { field: 'exchangeMTGOrder', convert: _convertToMTGOrderInfo, tellsReason: true },
  [ExchangeOrderType.SC]: { field: 'exchangeSCOrder', convert: _convertToSCOrderInfo, tellsReason: false },
  [ExchangeOrderType.enhanced_aip]: {
    field: 'exchangeEnhancedAipOrder',
    convert: _convertToEnhancedAipOrderInfo,
    tellsReason: true,
  },
  [ExchangeOrderType.futures_smart_trade]: {
    field: 'exchangeFSTOrder',
    convert: _convertFSTOrderInfo,
    // These bots have reasons of their own: see `queryOrderErrorMessage`.
    tellsReason: false,
  },
  [ExchangeOrderType.bitfinex_certificate]: {
    field: 'exchangeBitfinexCertificateOrder',
    convert: _convertToBitfinexCertificateOrderInfo,
    tellsReason: false,
  },
} as const satisfies Readonly<Record<string, BotRow>>;

type BotKinds = typeof BOT_KINDS;
export type BotType = keyof BotKinds;

export const isBotType = (type: string | undefined): type is BotType =>
  type !== undefined && Object.hasOwn(BOT_KINDS, type);

/** Figures that only bots of one type have. */
export type InnerRecord<T extends BotType = BotType> = ReturnType<BotKinds[T]['convert']>;

export type BotOrder<T extends BotType = BotType> = {
  [K in T]: BotFacts & {
    orderType: K;
    /** The server's whole record: later messages with some of its fields are merged into it. */
    originOrderData: Parameters<BotKinds[K]['convert']>[0];
  } & { [F in BotKinds[K]['field']]: InnerRecord<K> };
}[T];

/** Any order or bot that a screen shows. `orderType` decides which figures it has. */
export type ExchangeOrder = BotOrder | SpotOrder;

/** Orders or bots of one type, by the type's name: `OrderOf<'gridV4'>`. */
export type OrderOf<K extends keyof typeof ExchangeOrderType> = Extract<
  ExchangeOrder,
  { orderType: (typeof ExchangeOrderType)[K] }
>;
