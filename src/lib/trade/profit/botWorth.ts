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

/** Prices for the valuation of a bot. An unknown price is NaN. */
interface Prices {
  /** Price of the bot's pair. */
  price: number;
  /** Price of the perpetual contract that the bot holds. */
  swapPrice: number;
  /** Prices of all the bot's markets, as far as they are known. */
  tickers?: readonly Ticker[];
}

/**
 * What `profitOf` adds to the figures that `fill` writes. Two questions decide: can profit leave the bot before its
 * end, to its owner or to the leader whose bot it copies? And does the bot trade with borrowed coins?
 */
export type Addition =
  /** `profitOf` adds nothing: no profit leaves early and there is no loan, or the bot's own figures include both. */
  | 'nothing'
  /** Profit that was taken out joins `profit`, which `fill` writes without it. */
  | 'takenToProfit'
  /**
   * Profit that was taken out joins `unRealizedProfit`, because the `profit` that `fill` writes includes it already.
   */
  | 'takenToUnrealized'
  /** The bot borrows. A debt that it can't pay back at its end is the exchange's loss, not its owner's. */
  | 'unpaidDebt';

/** Rules by which a bot of one type is valued. */
export interface BotWorth<T extends BotType> {
  /** Writes the profit into the figures of the bot's own type. */
  fill: (bot: BotOrder<T>, prices: Prices) => void;
  adds: Addition;
  /** Markets whose prices `fill` needs. `exchange` is the bot's own market. */
  markets: (bot: BotOrder<T>, exchange: string) => MarketPair[];
  /**
   * Price of the bot's pair after the bot has ended, from its own record. At the current price `now` the bot would go
   * on earning or losing, though it no longer has the coins.
   */
  endPrice: (bot: BotOrder<T>, now: number | undefined) => number | undefined;
}

/** Price of the pair at the bot's end, from its record. Some early records lack one: the current price stands in. */
const recordedPrice = (
  bot: FirstGrid | EarlierGrid | CurrentGrid | BotOrder<'fsa' | 'cm_fsa' | 'reverse_fsa' | 'smart_trade'>,
  now: number | undefined,
): number | undefined => {
  const record = getInnerOrder(bot);
  return ('closedPrice' in record && record.closedPrice) || now;
};

/**
 * The current price, for bots that need no closing price: their records hold the result whatever the price is, or their
 * coins went to the owner at each trade and follow the market.
 */
const anyPrice = (_: unknown, now: number | undefined) => now;

const ownPair = ({ base, quote }: BotOrder, market: string): MarketPair[] => [{ market, base, quote }];

const held = (coins: readonly { base: string }[], quote: string, market: string): MarketPair[] =>
  coins.map(({ base }) => ({ market, base, quote }));

/** Markets of an arbitrage bot: its pair first, then its perpetual contract. */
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
  // A stopped grid without a closing price has no figures: its coins were paid out.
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

/** Valuation rules of each type of bot. */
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

/** Valuation rules of a bot's type; nothing for a plain order. */
export const worthOf = (type: string): BotWorth<BotType> | undefined =>
  // The cast is safe: rules that are found by an order's type are only used for orders of that type.
  Object.hasOwn(BOT_WORTH, type) ? (BOT_WORTH[type as BotType] as BotWorth<BotType>) : undefined;

/** Price of an order's pair that counts after the order's end. */
export const endPriceOf = (order: ExchangeOrder, now: number | undefined): number | undefined =>
  worthOf(order.orderType)?.endPrice(order as BotOrder, now) ?? now;
