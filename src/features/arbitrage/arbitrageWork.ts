import type { Translate } from '@/core/i18n/translate';
import { type BotWork, stoppingWork } from '@/features/bots';
import { amountText, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FsaTaskStatus, FsaTaskType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { type ArbitrageBot, type CoinArbitrage, isUsdtMargined, recordOf, type UsdtArbitrage } from './arbitrageBot';

const Inner = OrderInnerStatus;

/** Leaves out the unit of an amount, since the texts name the coin. */
const plain = { unit: false };

/** Money that the bot has added to its position so far, in the quote coin. */
export function addedAmount({ exchangeFSAOrder: record }: UsdtArbitrage): SafeDecimal {
  const spot = SafeDecimal.mul(record.adjustPositionSpotAdjustedAmount, record.adjustPositionSpotAvgPrice);
  const swap = SafeDecimal.mul(record.adjustPositionSwapAdjustedAmount, record.adjustPositionSwapAvgPrice);
  return spot.add(swap.div(record.leverage || 1));
}

/** Coins that the bot still has to sell to reduce its position. */
export const leftToReduce = ({ base, exchangeFSAOrder: record }: UsdtArbitrage): string =>
  amountText(new SafeDecimal(record.spotPosition).sub(record.adjustPositionTarget), base, plain);

/** Part of the investment that a bot has in its position while it opens, in percent. */
export function openedPercent(bot: ArbitrageBot): SafeDecimal {
  const { investment, openInvestment } = recordOf(bot);
  return investment ? new SafeDecimal(openInvestment).div(investment).mul(100) : new SafeDecimal(0);
}

/** Sum of both legs of the position, which has to become 0 before the bot is closed. */
function leftToClose(bot: ArbitrageBot): string {
  const { spotPosition, swapPosition } = recordOf(bot);
  return amountText(SafeDecimal.abs(spotPosition).add(SafeDecimal.abs(swapPosition)), bot.base, plain);
}

/** Progress of a bot that lowers its leverage. The text counts the steps. */
function leverageWork(bot: UsdtArbitrage, $st: Translate): BotWork | undefined {
  const title = $st('fsa_order_open_status_6');
  switch (bot.exchangeFSAOrder.currentTaskStatus) {
    case FsaTaskStatus.adjustPosition: {
      const text = $st('fsa_order_open_status_5_content', { current: leftToReduce(bot), base: bot.baseDisplay });
      return { progress: 0.33, title, text: `(1/3) ${text}` };
    }
    case FsaTaskStatus.unlockSpot:
    case FsaTaskStatus.transferToSwap:
    case FsaTaskStatus.adjustPosition2:
      return { progress: 0.66, title, text: `(2/3) ${$st('fsa_order_adjust_position_status_content')}` };
    case FsaTaskStatus.chargeToMargin:
      return { progress: 1, title, text: `(3/3) ${$st('fsa_order_open_status_6_content_3')}` };
    default:
      return undefined;
  }
}

/**
 * Progress of a bot that changes its position. To add, it moves money first and then trades; to reduce, it trades
 * first.
 */
function adjustWork(bot: UsdtArbitrage, $st: Translate): BotWork | undefined {
  const { currentTask, adjustAssetsDirection, adjustPositionDirection } = bot.exchangeFSAOrder;
  const isMoving = bot.innerStatus === Inner.adjustAssets;
  const moving = $st('fsa_order_adjust_position_status_content');
  if (currentTask === FsaTaskType.addPosition) {
    const title = $st('fsa_order_open_status_4');
    if (isMoving) return adjustAssetsDirection === 'in' ? { progress: 0.5, title, text: moving } : undefined;
    const current = amountText(addedAmount(bot), bot.quote, plain);
    const text = $st('fsa_order_open_status_4_content', { current, quote: bot.quote });
    return adjustPositionDirection === 'open' ? { progress: 1, title, text } : undefined;
  }
  if (currentTask === FsaTaskType.reducePosition) {
    const title = $st('fsa_order_open_status_5');
    if (isMoving) return adjustAssetsDirection === 'out' ? { progress: 0.66, title, text: moving } : undefined;
    const text = $st('fsa_order_open_status_5_content', { current: leftToReduce(bot), base: bot.baseDisplay });
    return adjustPositionDirection === 'close' ? { progress: 0.33, title, text } : undefined;
  }
  return undefined;
}

/** Progress of a coin-margined bot, as the bot's own record counts it. */
function countedWork(bot: CoinArbitrage, $st: Translate): BotWork | undefined {
  const { currentTaskProgress: done, currentTaskProgressTotal: total } = bot.exchangeCMFSAOrder;
  const progress = total ? new SafeDecimal(done).div(total).toNumber() : 0;
  const percent = percentText(progress * 100);
  if (bot.innerStatus === Inner.addPosition) {
    const text = $st('cmfsa_order_open_status_4_content', { percent });
    return { progress, title: $st('fsa_order_open_status_4'), text };
  }
  if (bot.innerStatus !== Inner.reducePosition) return undefined;
  const text = $st('cmfsa_order_open_status_5_content', { percent });
  return { progress, title: $st('fsa_order_open_status_5'), text };
}

function openWork(bot: ArbitrageBot, $st: Translate): BotWork | undefined {
  const record = recordOf(bot);
  switch (bot.innerStatus) {
    case Inner.prepare:
    case Inner.initialize:
      return { progress: 0.33, title: $st('fsa_order_open_status_1') };
    case Inner.lockCurrency:
      return { progress: 0.66, title: $st('fsa_order_open_status_2') };
    case Inner.openPosition: {
      const amounts = {
        current: amountText(record.openInvestment, bot.quote, plain),
        total: amountText(record.investment, bot.quote, plain),
        quote: bot.quote,
      };
      return {
        progress: 0.99,
        title: $st('fsa_order_open_status_3'),
        text: $st('fsa_order_open_status_content', amounts),
      };
    }
    case Inner.deduct:
      return isUsdtMargined(bot) ? { progress: 1, title: $st('fsa_order_deduct_status') } : undefined;
    default:
      return undefined;
  }
}

/** Progress of a change to a position that is open already. A bot that runs again still names its last task. */
function changeWork(bot: ArbitrageBot, $st: Translate): BotWork | undefined {
  if (bot.innerStatus === Inner.running) return undefined;
  if (!isUsdtMargined(bot)) return countedWork(bot, $st);
  const isLowering = bot.exchangeFSAOrder.currentTask === FsaTaskType.reduceLeverage;
  return isLowering ? leverageWork(bot, $st) : adjustWork(bot, $st);
}

function closeWork(bot: ArbitrageBot, $st: Translate): BotWork | undefined {
  switch (bot.innerStatus) {
    case Inner.closePosition: {
      const left = { current: leftToClose(bot), base: bot.baseDisplay };
      return {
        progress: 0.25,
        title: $st('fsa_order_close_status_1'),
        text: $st('fsa_order_close_status_content', left),
      };
    }
    case Inner.unlockCurrency:
      return { progress: 0.5, title: $st('fsa_order_close_status_2') };
    case Inner.retrieveData:
      return { progress: 0.75, title: $st('fsa_order_close_status_retrieve_data') };
    case Inner.deduct:
      return { progress: 1, title: $st('fsa_order_deduct_status') };
    default:
      return stoppingWork(bot, $st);
  }
}

/** Progress of an arbitrage bot while it opens, changes or closes its position. */
export function arbitrageWork(bot: ArbitrageBot, $st: Translate): BotWork | undefined {
  if (bot.state === ExchangeOrderStatus.canceling) return closeWork(bot, $st);
  if (bot.state !== ExchangeOrderStatus.submitted) return undefined;
  const opening = openWork(bot, $st);
  if (opening) return opening;
  const change = changeWork(bot, $st);
  // The bot can wait for its price gap for days, and keeps running meanwhile.
  return change && { ...change, runsOn: true };
}
