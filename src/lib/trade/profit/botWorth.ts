import type { MarketPair } from '@/lib/quotation/SubsPairMgr';
import type { BotOrder, BotType, ExchangeOrder } from '../orderModel/ExchangeOrder';
import { getInnerOrder } from '../orderModel/innerOrder';
import { tradedBase } from '../orderModel/smartCopy';
import { ExchangeOrderType } from '../wireOrderTypes';
import { _calcCMFSAProfit, _calcFSAProfit, _calcReverseFSAProfit } from './arbitrageProfit';
import {
  _calcSmartTradeProfit,
  _calcTrailingStopProfit,
  calcSlicedOrderProfit,
  calcStopLimitProfit,
} from './conditionalProfit';
import { _calcGridProfit, type FirstGrid } from './firstGridProfit';
import { _calcFutureSmartTradeProfit, openHoldings } from './futuresTradeProfit';
import { _calcGridProProfit, type CurrentGrid, type EarlierGrid } from './gridProProfit';
import { _calcEnhancedAipProfit, _calcMTGProfit, _calcSRProfit } from './portfolioProfit';
import { _calcSCProfit } from './smartCopyProfit';
import type { Ticker } from './ticker';

/** A price that isn't known is no number. */
interface Prices {
  /** Of the bot's pair. */
  price: number;
  /** Of the perpetual swap that it holds. */
  swapPrice: number;
  /** Of all its markets, as far as they are known. */
  tickers?: readonly Ticker[];
}

/**
 * What `profitOf` adds to the figures that `fill` writes. Two questions decide: can profit leave the bot before its end, to
 * its owner or to whoever runs the bot that it copies? And does it trade with borrowed coins?
 */
export type Addition =
  /** Neither, or the bot's own figures tell it already. */
  | 'nothing'
  /** Profit can leave it, and the `profit` that `fill` writes is what is left: what was taken out joins that. */
  | 'takenToProfit'
  /** Profit can leave it, but `profit` still is all that it has earned: what was taken out joins `unRealizedProfit`. */
  | 'takenToUnrealized'
  /** It borrows. What it can't pay back at its end is lost to the exchange, not to its owner. */
  | 'unpaidDebt';

/** What a bot of one type is worth. */
export interface BotWorth<T extends BotType> {
  /** Writes the profit into the bot's own figures. */
  fill: (bot: BotOrder<T>, prices: Prices) => void;
  adds: Addition;
  /** The markets whose prices that takes; those of the bot itself are on `exchange`. */
  markets: (bot: BotOrder<T>, exchange: string) => MarketPair[];
  /**
   * At which price its pair counts once it has ended: by its own record. With the price of `now` it would go on earning, or
   * losing, though its coins are no longer its own.
   */
  endPrice: (bot: BotOrder<T>, now: number | undefined) => number | undefined;
}

/** Their records hold what the pair was worth at the end. Some early ones don't, and keep the price of now. */
const recordedPrice = (
  bot: FirstGrid | EarlierGrid | CurrentGrid | BotOrder<'fsa' | 'cm_fsa' | 'reverse_fsa' | 'smart_trade'>,
  now: number | undefined,
): number | undefined => {
  const record = getInnerOrder(bot);
  return ('closedPrice' in record && record.closedPrice) || now;
};

/**
 * Their records hold what they came to at their end, whatever their pair costs; or their coins were their owner's from each
 * trade on, and go with the market.
 */
const anyPrice = (_: unknown, now: number | undefined) => now;

const ownPair = ({ base, quote }: BotOrder, market: string): MarketPair[] => [{ market, base, quote }];

const held = (coins: readonly { base: string }[], quote: string, market: string): MarketPair[] =>
  coins.map(({ base }) => ({ market, base, quote }));

/** The bot's pair first, then its perpetual swap. */
function spotAndSwap(bot: BotOrder<'fsa' | 'cm_fsa' | 'reverse_fsa'>, exchange: string): MarketPair[] {
  const { swapExchange: market = '', swapBase: base = '', swapQuote: quote = '' } = getInnerOrder(bot);
  return [...ownPair(bot, exchange), { market, base, quote }];
}

const firstGrid = {
  fill: (bot: FirstGrid, { price }: Prices) => _calcGridProfit(bot, price),
  markets: ownPair,
  endPrice: recordedPrice,
};

const earlierGrid = {
  // Without a closing price these have no figures: their holdings were paid out.
  fill: (bot: EarlierGrid, { price }: Prices) =>
    _calcGridProProfit(bot, bot.isRunning ? price : (getInnerOrder(bot).closedPrice ?? 0)),
  markets: ownPair,
  endPrice: recordedPrice,
};

const currentGrid = {
  fill: (bot: CurrentGrid, { price }: Prices) => _calcGridProProfit(bot, price),
  markets: ownPair,
  endPrice: recordedPrice,
};

const sliced = {
  fill: (bot: BotOrder<'aip' | 'twap'>, { price }: Prices) => calcSlicedOrderProfit(bot, price),
  markets: ownPair,
  endPrice: anyPrice,
};

const withoutProfit = { fill: () => {}, markets: ownPair, endPrice: anyPrice };

/** How each type of bot is valued. */
const BOT_WORTH: { readonly [T in BotType]: BotWorth<T> } = {
  [ExchangeOrderType.twap]: { ...sliced, adds: 'nothing' },
  [ExchangeOrderType.aip]: { ...sliced, adds: 'nothing' },
  [ExchangeOrderType.ig]: { ...firstGrid, adds: 'nothing' },
  [ExchangeOrderType.grid]: { ...firstGrid, adds: 'nothing' },
  [ExchangeOrderType.trailingStop]: {
    fill: (bot, { price }) => _calcTrailingStopProfit(bot, price),
    adds: 'nothing',
    markets: ownPair,
    endPrice: anyPrice,
  },
  [ExchangeOrderType.stopLimit]: { fill: calcStopLimitProfit, adds: 'nothing', markets: ownPair, endPrice: anyPrice },
  [ExchangeOrderType.gridV3]: { ...earlierGrid, adds: 'takenToUnrealized' },
  [ExchangeOrderType.gridV4]: { ...currentGrid, adds: 'takenToProfit' },
  [ExchangeOrderType.gridV5]: { ...currentGrid, adds: 'takenToProfit' },
  [ExchangeOrderType.gridV4Futures]: { ...currentGrid, adds: 'nothing' },
  [ExchangeOrderType.gridV4FuturesHedgeGrid]: { ...currentGrid, adds: 'nothing' },
  [ExchangeOrderType.gridPro]: { ...earlierGrid, adds: 'takenToUnrealized' },
  [ExchangeOrderType.gridClassic]: { ...earlierGrid, adds: 'takenToUnrealized' },
  [ExchangeOrderType.gridShort]: { ...earlierGrid, adds: 'takenToUnrealized' },
  [ExchangeOrderType.gridLoan]: { ...earlierGrid, adds: 'unpaidDebt' },
  [ExchangeOrderType.gridLeverage]: { ...earlierGrid, adds: 'unpaidDebt' },
  [ExchangeOrderType.gridFuture]: { ...earlierGrid, adds: 'nothing' },
  [ExchangeOrderType.gridLeverageShort]: { ...earlierGrid, adds: 'unpaidDebt' },
  [ExchangeOrderType.SL_Pro]: { ...withoutProfit, adds: 'nothing' },
  [ExchangeOrderType.smartTrade]: {
    fill: (bot, { price }) => _calcSmartTradeProfit(bot, price),
    adds: 'nothing',
    markets: ownPair,
    endPrice: recordedPrice,
  },
  [ExchangeOrderType.fsa]: {
    fill: (bot, { price, swapPrice }) => _calcFSAProfit(bot, price, swapPrice),
    adds: 'nothing',
    markets: spotAndSwap,
    endPrice: recordedPrice,
  },
  [ExchangeOrderType.cm_fsa]: {
    fill: (bot, { price, swapPrice }) => _calcCMFSAProfit(bot, price, swapPrice),
    adds: 'nothing',
    markets: spotAndSwap,
    endPrice: recordedPrice,
  },
  [ExchangeOrderType.reverse_fsa]: {
    fill: (bot, { price, swapPrice }) => _calcReverseFSAProfit(bot, price, swapPrice),
    adds: 'nothing',
    markets: spotAndSwap,
    endPrice: recordedPrice,
  },
  [ExchangeOrderType.SR]: {
    fill: (bot, { tickers }) => _calcSRProfit(bot, tickers),
    adds: 'takenToProfit',
    markets: ({ exchangeSROrder, quote }, exchange) =>
      held(
        exchangeSROrder.coins.filter(({ currentBaseAmount }) => currentBaseAmount !== 0),
        quote,
        exchange,
      ),
    endPrice: anyPrice,
  },
  [ExchangeOrderType.martingale]: {
    fill: (bot, { tickers }) => _calcMTGProfit(bot, tickers),
    adds: 'takenToProfit',
    markets: ({ exchangeMTGOrder, quote }, exchange) => held(exchangeMTGOrder.coins, quote, exchange),
    endPrice: anyPrice,
  },
  [ExchangeOrderType.SC]: {
    fill: (bot, { tickers }) => _calcSCProfit(bot, tickers),
    adds: 'nothing',
    markets: ({ exchangeSCOrder, quote }, exchange) =>
      held(
        exchangeSCOrder.coins.map((coin) => ({ base: tradedBase(coin) })),
        quote,
        exchange,
      ),
    endPrice: anyPrice,
  },
  [ExchangeOrderType.enhanced_aip]: {
    fill: (bot, { tickers }) => _calcEnhancedAipProfit(bot, tickers),
    adds: 'takenToProfit',
    markets: ({ exchangeEnhancedAipOrder, quote }, exchange) => held(exchangeEnhancedAipOrder.coins, quote, exchange),
    endPrice: anyPrice,
  },
  [ExchangeOrderType.futures_smart_trade]: {
    fill: (bot, { tickers }) => _calcFutureSmartTradeProfit(bot, tickers),
    adds: 'nothing',
    markets: ({ exchangeFSTOrder, quote }, exchange) => held(openHoldings(exchangeFSTOrder), quote, exchange),
    endPrice: anyPrice,
  },
  [ExchangeOrderType.bitfinex_certificate]: { ...withoutProfit, adds: 'nothing' },
};

/** Nothing for an order that no bot has placed. */
export const worthOf = (type: string): BotWorth<BotType> | undefined =>
  // What is found by an order's type is only ever given orders of that type.
  Object.hasOwn(BOT_WORTH, type) ? (BOT_WORTH[type as BotType] as BotWorth<BotType>) : undefined;

/** What an order's pair counts for after the order's end. */
export const endPriceOf = (order: ExchangeOrder, now: number | undefined): number | undefined =>
  worthOf(order.orderType)?.endPrice(order as BotOrder, now) ?? now;
