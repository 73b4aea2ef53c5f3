/*
 * Turns the server's record of a rebalancing portfolio bot into figures and a list of coins. The
 * bot's data supplies totals and settings, while each coin is converted together with the whole
 * record, because its names depend on the bot's quote coin and exchange. Absent amounts become 0,
 * but absent stop and condition settings stay undefined. No market price is used here; the bot
 * valuation works out the profit from these coins.
 */
import type { WireRebalanceCoin, WireRebalanceData } from '../wireBotData';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { NOT_KNOWN, noProfitYet } from './noProfitYet';
import { coinNames, portfolioTrigger } from './portfolio';
import { listOf, numberOf, numberWhenSet, optionalNumber, whenSet } from './readWire';

type RebalanceBot = WireBotRecord<WireRebalanceData>;

/**
 * An absent current amount becomes 0, and the valuation asks for no market price for such a coin.
 */
const convertCoin = (record: RebalanceBot, coin: WireRebalanceCoin) => ({
  orderId: coin.qv_order_id,
  ...coinNames(record, coin),
  /** Target allocation of the coin, in the service's own form. */
  percent: coin.percent,
  openPrice: numberOf(coin.open_price),
  initPrice: numberOf(coin.init_price),
  initBaseAmount: numberOf(coin.init_base_amount),
  closePrice: numberOf(coin.closed_price),
  closeBaseAmount: numberOf(coin.closed_base_amount),
  currentBaseAmount: numberOf(coin.current_base_amount),
  condition: numberWhenSet(coin.condition),
  conditionDirection: numberWhenSet(coin.condition_direction),
  triggerTime: numberOf(coin.trigger_time),
  /** Whether the coin has left the portfolio. */
  isDeleted: coin.is_deleted,
});

export function _convertToSROrderInfo(record: RebalanceBot) {
  const data = botData(record);
  // Null entries are dropped and a missing list becomes empty, so the steps below can read each
  // coin's fields without a check.
  const portfolio = listOf(data.portfolio);
  // A stop loss sent as the number 0 stays 0, while a profit stop sent that way becomes undefined.
  return {
    totalInvest: numberOf(data.quote_total_investment),
    highestInvestment: numberOf(data.highest_investment),
    profitWithdrawn: numberOf(data.profit_withdrawn),
    initQuoteAmount: numberOf(data.init_quote_amount),
    currentQuoteAmount: numberOf(data.current_quote_amount),
    closedQuoteAmount: numberOf(data.closed_quote_amount),
    rebalanceRecordCount: numberOf(data.rebalance_record_count),
    profit: numberOf(data.profit),
    profitPercent: NOT_KNOWN,
    ...noProfitYet(),
    convertCoin: data.convert_into_earn_coin,
    subType: data.qv_order_sub_type,
    nextRebalanceTime: numberOf(data.next_rebalance_time),
    /** Time between two rebalances, in seconds. */
    rebalanceInterval: numberOf(data.rebalance_interval),
    userOrderName: whenSet(data.user_order_name),
    rebalanceEnabled: data.rebalance_enabled,
    rebalanceTriggerType: data.rebalance_trigger_type,
    rebalanceParam: data.rebalance_param,
    ...portfolioTrigger(
      record,
      portfolio,
      (coin) => (coin.condition ?? null) !== null && (coin.condition_direction ?? null) !== null,
    ),
    stopProfitPercent: numberWhenSet(data.profit_stop_percentage),
    stopLossPercent: optionalNumber(data.loss_stop_percentage),
    coins: portfolio.map((coin) => convertCoin(record, coin)),
  };
}
