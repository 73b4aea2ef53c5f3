import type { TradePublisher } from '@/core/follow/tradeFollowSlice';
import { annualizedHandle } from '@/features/bots';
import { publishTypeEnum, type WireExpertRecord } from '@/lib/trade/wireExperts';

/** The bots of some experts are shown to everybody, those of others to nobody. */
export const showsRecord = ({ followed, publish_type, show_statistics }: TradePublisher): boolean =>
  followed ? publish_type === publishTypeEnum.postAndShowOrder : show_statistics === true;

export interface ExpertFigures {
  /** In percent, of all bots. */
  gainTradingBotPercent: number;
  /** In percent of what was invested. */
  totalProfitPercent: number;
  /** "--" on the first day. */
  annualizedReturns: string;
  totalTradingBot: number;
}

const part = (share: number, whole: number): number => (share && whole > 0 ? (share / whole) * 100 : 0);

/** What an expert's bots have earned, by the exchange's books. Money that came or went isn't earned. */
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
    // Who has paid in later can have lost more than was invested at first. Nobody loses more than all in a year.
    annualizedReturns: annualizedHandle(Math.max(-100, percent), now - record.start_timestamp * 1000),
    totalTradingBot: record.total_trading_bot,
  };
}
