import { realizedProfit } from '@/lib/bot-trading/martingale/round';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MartingaleRound } from '@/lib/trade/api/martingaleRounds';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';
import { MartingaleRoundStatus, RoundInvestmentChange } from '@/lib/trade/wireMartingale';
import type { MessageKey } from '@/locales/en';

const { finished, renewed } = MartingaleRoundStatus;

export interface RoundItem extends Pick<MartingaleRound, 'round' | 'baseDisplay'> {
  /** End of the round if it ended as planned, else its start. */
  time: number;
  /** Profit after fees. Absent where the round hasn't sold what it bought. */
  profit?: number;
  /** Text in place of a profit. */
  status?: MessageKey;
  /** Why the round has ended early, or without a profit. */
  tip?: MessageKey;
  /** Money that the owner took out of the bot, which ended this round. */
  withdrawn?: SafeDecimal;
  /** Orders of the round, the latest first. */
  trades: readonly SpotOrder[];
}

interface Bot {
  isRunning: boolean;
  /** Number of the round in which the bot was stopped, if it sold its coins then. */
  soldAtStop?: number;
}

function endOf(round: MartingaleRound, profit: number, bot: Bot): Pick<RoundItem, 'profit' | 'status' | 'tip'> {
  if (round.adjustInvestment === RoundInvestmentChange.out) return { profit, tip: 'mtg_round_withdraw_tip' };
  if (round.status === renewed) return { profit, tip: 'mtg_round_renew_tip' };
  if (round.status === finished && profit < 0) {
    return { status: 'grid_transaction_part_sold', tip: 'mtg_round_profit_negative_tip' };
  }
  if (round.status === finished) return { profit };
  // The round's orders may lack the sale at the bot's end: without it, the round would seem to have lost everything.
  if (round.round === bot.soldAtStop) return { status: 'transaction_auto_sold_amount' };
  return { status: bot.isRunning ? 'grid_transaction_to_be_sold' : 'grid_transaction_cancel' };
}

/** Whether an order is listed. One without a fill isn't, except the sale that a running round waits for. */
const isTrade = ({ isRunning, exchangeCustomOrder: { side, filled_value } }: SpotOrder): boolean =>
  filled_value > 0 || (isRunning && side === 'sell');

/** A round as the list of a bot's rounds shows it. */
export function toRoundItem(round: MartingaleRound, bot: Bot): RoundItem {
  const { status, finishTime, startTime, exchangeOrders, baseDisplay } = round;
  const isOut = round.adjustInvestment === RoundInvestmentChange.out;
  return {
    round: round.round,
    baseDisplay,
    ...endOf(round, realizedProfit(round).toNumber(), bot),
    time: status === finished ? finishTime : startTime,
    withdrawn: isOut
      ? new SafeDecimal(round.adjustInvestmentNominalAmount).sub(round.adjustInvestmentAmount)
      : undefined,
    trades: exchangeOrders.filter(isTrade).toReversed(),
  };
}
