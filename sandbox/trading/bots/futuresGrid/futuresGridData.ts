/*
 * Turns a bot into the record that describes it, by merging the contract grid's fields with money
 * figures, liquidation data and the figures of the bot's end. closeData is spread last, so its
 * fields replace others of the same name. While the bot runs, its money appears as both margin
 * balance and quote amount; once `closing` is set, neither gets a figure, and closeData tells what
 * was left.
 */
import { BotOrderCloseModel } from '@/lib/trade/wireBotSettings';
import type { WireFuturesGridData } from '@/lib/trade/wireGridData';
import { OrderClosedReason } from '@/lib/trade/wireOrderStates';
import { contractGridData, liquidationData } from '../contractGrid/contractData';
import { written } from '../spotGrid/gridData';
import type { FuturesGrid } from './FuturesGrid';

/** Record of a futures grid (`qv_order_data`): amounts and prices are decimal texts, counts are numbers. */
export function futuresGridData(bot: FuturesGrid): WireFuturesGridData {
  const { grid, market, closing, investCoin } = bot;
  return {
    ...contractGridData(grid, bot.now()),
    earn_coin: market.quote.code,
    invest_coin: investCoin,
    quote_investment: written(bot.investment),
    usdt_investment: written(bot.usdtInvestment),
    init_usdt_investment: written(bot.first.usdt),
    init_quote_amount: written(bot.first.quote),
    extra_margin: written(bot.extraMargin),
    margin_balance: written(closing ? undefined : bot.money),
    quote_amount: written(closing ? undefined : bot.money),
    open_quote_price: written(bot.openQuotePrice),
    profit_withdrawn: written(bot.withdrawn),
    profit_reinvest: written(bot.reinvested),
    pause_price: written(bot.pausePrice),
    slippage: bot.slippage.opening,
    close_slippage: bot.slippage.closing,
    share_ratio: bot.shareRatio,
    share_profit: written(bot.shared),
    shared_profit: written(bot.shared),
    locked_order: false,
    can_retry: false,
    ...liquidationData(bot),
    ...closeData(bot),
  };
}

/** Figures of the bot's end: the user got the quote coin, or USDT where the quote coin was sold. */
function closeData({ closing, shared, closeModels, closeReason }: FuturesGrid): WireFuturesGridData {
  const isTurned = closeModels.close_sell_model === BotOrderCloseModel.TO_QUOTE;
  const model = { ...closeModels, convert_into_earn_coin: isTurned };
  // The close model is known before the end, so a running bot already reports it, without any
  // amounts.
  if (!closing) return model;
  const { price, quotePrice, quote, usdt } = closing;
  // The shared profit is taken off before the user's figures are written. With 0.05 of the quote
  // coin, 0.005 of it shared, a quote price of 60000 and 2997 USDT from the sale, `left` is 0.045
  // and the USDT figure is 2997 - 300 = 2697.
  const left = quote.sub(shared);
  return {
    ...model,
    closed_price: written(price),
    closed_quote_price: written(quotePrice),
    quote_amount_before_sell: written(left),
    quote_amount_sell: usdt ? written(left) : '0',
    quote_sell_price: usdt ? written(quotePrice) : '',
    unlock_quote_amount: usdt ? '0' : written(left),
    unlock_usdt_amount: written(usdt?.sub(shared.mul(quotePrice))),
    ...(closeReason === OrderClosedReason.forceLiquidation && { liquidation_price: written(price) }),
  };
}
