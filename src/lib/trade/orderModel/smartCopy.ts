/*
 * Turns the server's record of a bot that copies an expert's signal into figures and a list of
 * coins. Bot totals come from the bot's data, the names of each coin from the coin and the record
 * together. Amounts used as numbers become 0 when absent, while many other fields pass through
 * exactly as sent. The valuation later asks for prices by the traded base of each converted coin,
 * which can differ from the base that gives the coin its name.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireSmartCopyCoin, WireSmartCopyData } from '../wireBotData';
import type { WireBotRecord } from '../wireRecords';
import { botData } from './botFacts';
import { NOT_KNOWN, noProfitYet } from './noProfitYet';
import { coinNames } from './portfolio';
import { listOf, numberOf, optionalNumber } from './readWire';

type SmartCopyBot = WireBotRecord<WireSmartCopyData>;

/**
 * The fields with underscores keep the server's form, so they may be text, null or absent, and a
 * reader has to convert them before calculating. `trade_base` must stay among them, since
 * `tradedBase` reads it and falls back to `base` when it is empty.
 */
const convertCoin = (record: SmartCopyBot, coin: WireSmartCopyCoin) => ({
  orderId: coin.qv_order_id,
  ...coinNames(record, coin),
  closePrice: numberOf(coin.closed_price),
  initPrice: numberOf(coin.init_price),
  closeBaseAmount: numberOf(coin.closed_base_amount),
  currentBaseAmount: numberOf(coin.current_base_amount),
  profit: numberOf(coin.profit),
  sharedAmount: numberOf(coin.shared_amount),
  roundCount: coin.round_count,
  currentRound: coin.current_round,
  percent: coin.percent,
  signal_type: coin.signal_type,
  signal_param: coin.signal_param,
  leverage: coin.leverage,
  funding_fee: coin.funding_fee,
  qty_long: coin.qty_long,
  qty_short: coin.qty_short,
  amount_long: coin.amount_long,
  amount_short: coin.amount_short,
  amount_settle: coin.amount_settle,
  trade_base: coin.trade_base,
  maint_price: coin.maint_price,
  profit_round_count: coin.profit_round_count,
  profit_positive: coin.profit_positive,
  profit_stop_ratio: coin.profit_stop_ratio,
  loss_stop_ratio: coin.loss_stop_ratio,
});

export function _convertToSCOrderInfo(record: SmartCopyBot) {
  const data = botData(record);
  // The list can be empty, which is why the expiry below is read from the first coin with `?.` and
  // becomes 0 without one.
  const portfolio = listOf(data.portfolio);
  // Read once for two fields, so `profit` and `profitOriginal` start out equal.
  const profit = numberOf(data.profit);
  // For a futures bot with an original investment of 100 and a total of 120, `dynamicMargin` is
  // 20; for other trade types it is undefined, not 0. `closedQuotePrice` likewise stays undefined
  // when absent.
  return {
    /** Picture of the expert whose signal the bot follows. */
    kolImage: data.kol_image,
    kolName: data.kol_name,
    signalId: data.kol_signal_id,
    signalName: data.signal_name,
    signalDescription: data.signal_description,
    totalInvest: numberOf(data.quote_total_investment),
    quoteOriginalInvestment: numberOf(data.quote_original_investment),
    /** Margin that was added to a running futures bot. */
    dynamicMargin:
      data.trade_type === 'futures'
        ? new SafeDecimal(data.quote_total_investment).sub(data.quote_original_investment).toNumber()
        : undefined,
    profit,
    profitOriginal: profit,
    profitPercent: NOT_KNOWN,
    ...noProfitYet(),
    currentQuoteAmount: numberOf(data.current_quote_amount),
    closedQuoteAmount: numberOf(data.closed_quote_amount),
    closedQuotePrice: optionalNumber(data.closed_quote_price),
    expiredAt: numberOf(portfolio[0]?.expired_at),
    market: data.market,
    shareRatio: numberOf(data.share_ratio),
    sharedProfit: numberOf(data.shared_profit),
    closedSharedQuote: numberOf(data.closed_shared_quote),
    convertCoin: data.convert_into_earn_coin,
    trade_type: data.trade_type,
    cate_type: data.cate_type,
    funding_fee: data.funding_fee,
    reason_by: data.reason_by,
    copy_type: data.copy_type,
    copy_from: data.copy_from,
    lack_of_margin: data.lack_of_margin ?? false,
    compound: !!data.compound,
    coins: portfolio.map((coin) => convertCoin(record, coin)),
  };
}

/** The coin whose price counts: futures bots trade a contract with another name. */
export const tradedBase = (coin: ReturnType<typeof convertCoin>): string => coin.trade_base || coin.base;
