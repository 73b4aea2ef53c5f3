/*
 * Turns the record of a bot that buys coins at intervals into one object for the bot, with a list
 * that has an entry for each coin. Bot-level sums come straight from `qv_order_data`, coin-level
 * amounts from the entries of its `portfolio`. Profit fields start out unknown, since nothing here
 * looks up a price.
 */
import type { WireDcaCoin, WireDcaData } from '../wireBotData';
import { OrderInnerStatus } from '../wireOrderStates';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { NOT_KNOWN, noProfitYet } from './noProfitYet';
import { coinNames } from './portfolio';
import { listOf, numberOf, optionalNumber } from './readWire';

type DcaBot = WireBotRecord<WireDcaData>;

/**
 * Takes the whole record besides the coin because `coinNames` needs both. `status` and
 * `priceLimit` are copied as they come, while the amounts and times around them go through a
 * number conversion.
 */
const convertCoin = (record: DcaBot, coin: WireDcaCoin) => ({
  orderId: coin.qv_order_id,
  ...coinNames(record, coin),
  /** Seconds between two buys. */
  interval: numberOf(coin.interval),
  /** Number of orders; absent in the records of some bots. */
  orderCount: optionalNumber(coin.order_count),
  perVolume: numberOf(coin.per_volume),
  initPrice: numberOf(coin.init_price),
  closePrice: numberOf(coin.closed_price),
  currentBaseAmount: numberOf(coin.current_base_amount),
  closedBaseAmount: numberOf(coin.closed_base_amount),
  totalFeeInBase: numberOf(coin.total_fee_in_base),
  totalFeeInQuote: numberOf(coin.total_fee_in_quote),
  stakingAmount: numberOf(coin.staking_amount),
  /** Staking rewards, in the coin itself. */
  stakingProfit: numberOf(coin.staking_profit),
  rawBaseAmount: numberOf(coin.raw_base_amount),
  averagePrice: numberOf(coin.average_price),
  status: coin.status,
  lastTradeTime: numberOf(coin.last_trade_time),
  firstTradeTime: numberOf(coin.first_trade_time),
  priceLimit: coin.price_limit,
});

export function _convertToEnhancedAipOrderInfo(record: DcaBot) {
  const data = botData(record);
  // Where the record has data, `_origin` is that same object and not a copy, so a change to one
  // shows in the other. The `convertCoin` key holds a setting of the bot; the call under `coins`
  // still reaches the function above, because keys of an object literal create no variables.
  return {
    _origin: data,
    side: data.side,
    investment: numberOf(data.quote_total_investment),
    /** Whether bought coins are staked. */
    enableStaking: data.enable_staking,
    currentQuoteAmount: numberOf(data.current_quote_amount),
    initQuotePrice: numberOf(data.init_quote_price),
    closedQuoteAmount: numberOf(data.closed_quote_amount),
    closedQuotePrice: numberOf(data.closed_quote_price),
    profit: NOT_KNOWN,
    profitPercent: NOT_KNOWN,
    ...noProfitYet(),
    convertCoin: data.convert_into_earn_coin,
    stakingApr: data.staking_apr,
    share_ratio: data.share_ratio ?? null,
    /** Time of the first buy, where the owner has chosen one; else 0. */
    triggerTime: numberOf(data.trigger_time),
    /** Whether the bot still waits for `triggerTime`. */
    isConditionAndNotTriggered: data.status === OrderInnerStatus.conditionLock,
    coins: listOf(data.portfolio).map((coin) => convertCoin(record, coin)),
  };
}
