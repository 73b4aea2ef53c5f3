import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { annualizedHandle } from '@/features/bots';
import { publishTypeEnum, type WireExpertRecord } from '@/lib/trade/wireExperts';

/**
 * Whether the user may see an expert's record. One setting of the expert decides for followers, another for everybody
 * else.
 */
export const showsRecord = ({ followed, publish_type, show_statistics }: TradePublisher): boolean =>
  followed ? publish_type === publishTypeEnum.postAndShowOrder : show_statistics === true;

export interface ExpertFigures {
  /** Bots with a profit, in percent of all bots. */
  gainTradingBotPercent: number;
  /** Profit, in percent of the investment. */
  totalProfitPercent: number;
  /** Annualized return in percent; "--" on the first day. */
  annualizedReturns: string;
  totalTradingBot: number;
}

const part = (share: number, whole: number): number => (share && whole > 0 ? (share / whole) * 100 : 0);

/**
 * Figures that sum up an expert's bots, by the exchange's own books. Money that was added or taken out doesn't count as
 * profit or loss.
 */
export function expertFigures(record: WireExpertRecord, now: number): ExpertFigures {
  const invested = record.invest_usdt_value;
  const profit =
    record.current_usdt_value -
    record.total_deposit_value +
    record.total_withdraw_value -
    record.total_move_in_value +
    record.total_move_out_value -
    invested;
  const percent = part(profit - record.total_commission_in_value, invested);
  return {
    gainTradingBotPercent: part(record.gain_trading_bot, record.total_trading_bot),
    totalProfitPercent: percent,
    // An expert who added money later can have lost more than their first investment. A loss of more than 100% a year
    // can't be.
    annualizedReturns: annualizedHandle(Math.max(-100, percent), now - record.start_timestamp * 1000),
    totalTradingBot: record.total_trading_bot,
  };
}
