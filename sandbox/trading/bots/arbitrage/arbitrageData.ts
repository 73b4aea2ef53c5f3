/*
 * Turns the state of an arbitrage bot into the record that goes over the wire, with its amounts as
 * strings. Each of the two exported functions serves one kind of margin: it spreads the fields
 * common to both kinds first, then adds its own. What a kind has no figure for is filled with '0'
 * or null, or left out.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { WireArbitrageData } from '@/lib/trade/wireBotData';
import { FsaTaskType } from '@/lib/trade/wireBotSettings';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { ArbitrageBot } from './ArbitrageBot';
import type { CoinArbitrage } from './CoinArbitrage';
import type { UsdtArbitrage } from './UsdtArbitrage';

const NOTHING = new SafeDecimal(0);

/** Writes an amount with at most 12 decimals: longer fractions are of no use to anybody. */
const written = (amount: SafeDecimal): string => amount.toDP(12).toString();
/**
 * Flips the sign, since the record shows the sold contracts as a negative position: an amount of
 * 0.5 becomes '-0.5', and a close limit of 0.001 becomes '-0.001'.
 */
const turned = (amount: SafeDecimal): string => written(NOTHING.sub(amount));

function commonData(bot: ArbitrageBot): WireArbitrageData {
  const { contract, limits, coins, closing, funding, incomes, withdrawn } = bot;
  // A symbol such as 'BTC.SWAP/USDT' gives 'BTC.SWAP' and 'USDT'.
  const [swapBase, swapQuote] = contract.symbol.split('/');
  // The average is a fraction of the investment, so 0.0001 with 3000 invested is written as '0.3'.
  // Without a number of days, undefined goes on to the incomes, for the figure over the whole
  // time.
  const average = (days?: number) => written(incomes.averageFunding(days).mul(bot.invested()));
  return {
    investment: bot.invested().toString(),
    highest_investment: bot.highestInvestment.toString(),
    swap_exchange: ExchangeID.ZORVIK_SWAP,
    swap_base: swapBase,
    swap_quote: swapQuote,
    price_diff_limit: limits.open.toString(),
    close_price_diff_limit: turned(limits.close),
    spot_open_price: written(coins.average),
    spot_position: written(coins.amount),
    total_funding_fee: funding.toString(),
    funding_fee_times: incomes.fundings.length,
    closed_price: closing ? written(closing.price) : '0',
    average_1day: average(1),
    average_7days: average(7),
    average_30days: average(30),
    average_always: average(),
    total_withdrawn_funding_fee: withdrawn.toString(),
  };
}

/**
 * Record of a bot with its margin in USDT. A task exists only at times: without one, the task's
 * type is null, its traded amounts and prices are '0', and the flags for adding and reducing are
 * false.
 */
export function usdtArbitrageData(bot: UsdtArbitrage): WireArbitrageData {
  const { contracts, fees, gains, margin, step, task } = bot;
  // Without a task the bot counts as opening, so a step would then read 'in' or 'open', never
  // 'out' or 'close'.
  const direction = task?.isOpening ?? true;
  // The target is only given for a task that closes: with 0.5 contracts held and 0.2 left to
  // trade, it is 0.3, the position that remains afterwards.
  return {
    ...commonData(bot),
    swap_open_price: written(contracts.average),
    swap_position: turned(contracts.amount),
    spot_fee: fees.coins.toString(),
    swap_fee: fees.contracts.toString(),
    swap_init_margin: written(margin),
    spot_realized_pnl: written(gains.coins),
    swap_realized_pnl: written(gains.contracts),
    leverage: bot.leverage.toString(),
    liquidation_price: written(bot.liquidationPrice),
    auto_close_price: written(bot.reducesAt),
    grid_profit: bot.funding.toString(),
    insurance_fee: '0',
    insurance_deduct_total: '0',
    strategy_deduct_total: '0',
    current_task: task?.type ?? null,
    current_task_status: bot.taskStatus ?? null,
    adjust_assets_direction: step === OrderInnerStatus.adjustAssets ? (direction ? 'in' : 'out') : null,
    adjust_position_direction: step === OrderInnerStatus.adjustPosition ? (direction ? 'open' : 'close') : null,
    opening_position: bot.isOpening,
    adding_position: task?.type === FsaTaskType.addPosition,
    reducing_position: task?.type === FsaTaskType.reducePosition,
    adjust_position_target: task && !direction ? written(contracts.amount.sub(task.left)) : '0',
    adjust_position_spot_adjusted_amount: written(task?.traded.coins.amount ?? NOTHING),
    adjust_position_spot_avg_price: written(task?.traded.coins.average ?? NOTHING),
    adjust_position_swap_adjusted_amount: written(task?.traded.contracts.amount ?? NOTHING),
    adjust_position_swap_avg_price: written(task?.traded.contracts.average ?? NOTHING),
  };
}

/** Record of a coin-margined bot. Its contracts are counted in dollars; the record has their value in coins. */
export function coinArbitrageData(bot: CoinArbitrage): WireArbitrageData {
  const { contracts, fees, gains, realized, task } = bot;
  // Here the amount is in dollars and the value in coins, so the open price is one divided by the
  // other: 3000 dollars over 0.05 coins is 60000. Before the first trade the value is zero, and
  // the check avoids dividing by it.
  const { value, amount } = contracts;
  // Gains lower the fee: a fee of 0.001 with gains of 0.0002 and 0.0001 is written as '0.0007',
  // and larger gains make it negative.
  return {
    ...commonData(bot),
    swap_open_price: value.isZero() ? '0' : written(amount.div(value)),
    swap_position: turned(value),
    spot_fee: fees.coins.toString(),
    // The record has no other field for gains and losses between the two sides.
    swap_fee: written(fees.contracts.sub(gains.coins).sub(gains.contracts)),
    swap_init_margin: written(bot.coins.amount),
    current_task_progress: task ? written(task.total.sub(task.left)) : '0',
    current_task_progress_total: task ? written(task.total) : '0',
    auto_settlement: bot.autoSettlement,
    realized_funding_fee: written(realized.coins),
    realized_funding_fee_value: written(realized.value),
    settlement_coin: bot.market.quote.code,
  };
}
