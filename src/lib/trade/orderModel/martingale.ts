/*
 * Converts the record of a martingale bot: first the figures of the whole bot, then one entry for
 * each coin in its portfolio. Some settings of a coin arrive as JSON inside a text and are parsed
 * here, so a malformed text makes the whole conversion throw rather than just that coin. The
 * stop-loss type isn't read from the record but follows from which percentage is present.
 */
import { MTGStopLossType } from '../vocabulary';
import type { WireMartingaleCoin, WireMartingaleData } from '../wireBotData';
import { MTGCoinScaleType } from '../wireBotSettings';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { NOT_KNOWN, noProfitYet } from './noProfitYet';
import { coinNames, portfolioTrigger } from './portfolio';
import { listOf, nonZeroNumber, numberOf, numberWhenSet, optionalNumber } from './readWire';

type MartingaleBot = WireBotRecord<WireMartingaleData>;

/** Price steps, amounts and take-profits of a round that the user set one by one, as fractions. */
export interface CustomPriceScale {
  /**
   * The numbers may still be texts, since parsing the JSON doesn't convert them, so parse them
   * before calculating. `tp` may be missing from a step.
   */
  data: { price_scale: string | number; shares: string | number; tp?: string | number }[];
}

/**
 * Price step of a coin: a fraction for the percentage scale, an amount of the quote coin for the fixed scale. Broken
 * JSON throws.
 */
function priceScaleOf(coin: WireMartingaleCoin): number | CustomPriceScale {
  // Tells the two shapes apart by the scale type alone. Code that reads `priceScaleParam` has to
  // check `priceScaleType` in the same way before using it as a number.
  if (coin.price_scale_type !== MTGCoinScaleType.custom) return numberOf(coin.price_scale_param);
  // Without a parameter the custom scale has an empty list of steps, so readers can loop over
  // `data` without a check.
  return coin.price_scale_param ? JSON.parse(String(coin.price_scale_param)) : { data: [] };
}

/**
 * Needs the record as well as the coin because `coinNames` takes both. An absent `signal_param`
 * becomes undefined, while one that isn't valid JSON throws.
 */
const convertCoin = (record: MartingaleBot, coin: WireMartingaleCoin) => ({
  orderId: coin.qv_order_id,
  ...coinNames(record, coin),
  closePrice: numberOf(coin.closed_price),
  closeBaseAmount: numberOf(coin.closed_base_amount),
  currentBaseAmount: numberOf(coin.current_base_amount),
  isDeleted: coin.is_deleted,
  safetyOrders: coin.safety_orders,
  maxActiveSafetyOrders: numberOf(coin.max_active_safety_orders),
  priceScaleType: coin.price_scale_type,
  priceScaleParam: priceScaleOf(coin),
  takeProfitRatio: coin.take_profit_ratio,
  volumeScale: coin.volume_scale,
  condition: numberWhenSet(coin.condition),
  conditionDirection: numberWhenSet(coin.condition_direction),
  stopScalingPrice: nonZeroNumber(coin.stop_scaling_price),
  stopScalingPriceBottom: nonZeroNumber(coin.stop_scaling_price_bottom),
  takeProfitTrailingPercent: nonZeroNumber(coin.take_profit_trailing_percentage),
  priceScaleTrailingPercent: nonZeroNumber(coin.price_scale_trailing_percentage),
  signal_type: coin.signal_type,
  signal_param: coin.signal_param ? (JSON.parse(coin.signal_param) as Record<string, unknown>) : undefined,
  roundCount: numberOf(coin.round_count),
  currentRound: numberOf(coin.current_round),
  currentRoundSellPrice: numberOf(coin.current_round_sell_price),
});

export function _convertToMTGOrderInfo(record: MartingaleBot) {
  const data = botData(record);
  const portfolio = listOf(data.portfolio);
  // Absent percentages stay undefined instead of turning into 0, because the choice of the type
  // below tests for presence.
  const stopLossPercent = optionalNumber(data.stop_loss_percentage);
  const unrealizedStopLossPercent = optionalNumber(data.unrealized_stop_loss_percentage);
  // The limit on total profit wins when both percentages are present. With only an unrealized
  // limit of "-0.2" the type is `baseUnrealizedProfit`, and with neither it stays undefined.
  let stopLossType: MTGStopLossType | undefined;
  if (stopLossPercent !== undefined) stopLossType = MTGStopLossType.baseTotalProfit;
  else if (unrealizedStopLossPercent !== undefined) stopLossType = MTGStopLossType.baseUnrealizedProfit;
  // The callback given to `portfolioTrigger` defines a trigger for this kind of bot: price and
  // direction must both be other than 0, so a coin with the condition "0" has none.
  return {
    totalInvest: numberOf(data.quote_total_investment),
    highestInvestment: numberOf(data.highest_investment),
    profitWithdrawn: numberOf(data.profit_withdrawn),
    profit: numberOf(data.profit),
    profitPercent: NOT_KNOWN,
    ...noProfitYet(),
    currentQuoteAmount: numberOf(data.current_quote_amount),
    closedQuoteAmount: numberOf(data.closed_quote_amount),
    convertCoin: data.convert_into_earn_coin,
    roundCount: numberOf(data.round_count),
    currentRound: numberOf(data.current_round),
    currentRoundBase: data.current_round_base,
    currentRoundSellPrice: numberOf(data.current_round_sell_price),
    roundCount24h: numberOf(data.round_count_24h),
    ...portfolioTrigger(
      record,
      portfolio,
      (coin) => numberOf(coin.condition) !== 0 && numberOf(coin.condition_direction) !== 0,
    ),
    stopProfitPercent: numberWhenSet(data.stop_profit_percentage),
    stopLossPercent,
    unrealizedStopLossPercent,
    stopLossType,
    subType: data.sub_order_type,
    isMulti: data.is_multi ?? false,
    requiredInvestment: numberOf(data.required_investment),
    maxActiveCoins: numberOf(data.max_active_coins),
    coins: portfolio.map((coin) => convertCoin(record, coin)),
  };
}
