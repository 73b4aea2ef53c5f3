/*
 * Turns one stored change of a futures grid, whether it succeeded or failed, into its entry in the
 * bot's history, taking the range and the new leverage from the plan kept with the change rather
 * than from the grid as it is now.
 */
import type { WireAdjustRecord } from '@/lib/trade/wireFuturesGrid';
import { tradeData } from '../contractGrid/contractData';
import { written } from '../spotGrid/gridData';
import type { FuturesGrid, GridChange } from './FuturesGrid';

const SUCCESS = 'success';
const ERROR = 'error';
/** Reason of a failed change; the app has a text for it. */
const NO_MONEY = 'adjust_price_range_failed';

export function changeRecord(bot: FuturesGrid, change: GridChange): WireAdjustRecord {
  const { type, at, investment, extraMargin, trade, plan, leverageBefore, hasFailed, staysInBot } = change;
  const { market } = plan.contract;
  const { quote } = market;
  // `investment` is in the quote coin, so it is converted only if the bot was funded in another
  // one. The result is told only for bots funded in USDT.
  const invested = bot.investCoin === quote.code ? investment : bot.inCoin(investment, bot.investCoin);
  // The range is kept in ticks: with a tick of 0.1, 540000 steps are written as 54000.
  const price = (steps: number) => market.tick.mul(steps).toString();
  return {
    type,
    create_time: at,
    status: hasFailed ? ERROR : SUCCESS,
    ...(hasFailed && { error: NO_MONEY }),
    invest_amount: written(investment.abs()),
    invest_coin: quote.code,
    usdt_invest: written(bot.investCoin === 'USDT' ? invested.abs() : undefined),
    init_usdt_investment: written(bot.first.usdt),
    quote_investment: written(investment),
    extra_margin: written(extraMargin),
    ...tradeData(trade),
    ...(staysInBot && { invest_out_target: 'BOT' }),
    ...(leverageBefore && { old_leverage: String(leverageBefore), new_leverage: String(plan.leverage) }),
    top: price(plan.range.top),
    bottom: price(plan.range.bottom),
    row: plan.range.row,
  };
}
