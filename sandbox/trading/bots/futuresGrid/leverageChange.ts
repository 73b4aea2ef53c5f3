import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { LeverageSettingCheckReason, type WireLeverageCheck } from '@/lib/trade/wireFuturesGrid';
import { counted } from '../../futures/Position';
import { mostByValue } from '../contractGrid/contractLadder';
import { pricesBeforeAndAfter, type Verdict } from '../contractGrid/verdict';
import { type Body, decimal } from '../request';
import { written } from '../spotGrid/gridData';
import type { FuturesGrid } from './FuturesGrid';

const { INVALID_LEVERAGE, DELTA_QUOTE_INVETMENT_TOO_SMALL, INSUFFICIENT_BALANCE } = LeverageSettingCheckReason;
/** Smallest change of the investment, in US dollars. */
const LEAST_CHANGE = 1;

/**
 * Checks and prepares a change of the leverage. The orders stay as they are, so a lower leverage takes more money of
 * the user, and a higher one gives some back.
 */
export function leverageChange(bot: FuturesGrid, body: Body): Verdict<WireLeverageCheck> {
  const { plan } = bot.grid;
  const asked = decimal(body, 'leverage');
  const leverage = SafeDecimal.max(1, asked);
  const wanted = bot.stake.mul(plan.leverage.div(leverage).sub(1));
  const freed = SafeDecimal.min(wanted.abs(), bot.spare(leverage));
  const investment = counted(wanted.gt(0) ? wanted : new SafeDecimal(0).sub(freed));
  const reason = () => {
    const after = { ...plan, leverage };
    const most = mostByValue(after);
    if (!asked.gte(1) || asked.dp() > 0 || asked.eq(plan.leverage) || most.lt(bot.stake.add(wanted))) {
      return INVALID_LEVERAGE;
    }
    if (bot.inCoin(wanted.abs(), 'USDT').lt(LEAST_CHANGE)) return DELTA_QUOTE_INVETMENT_TOO_SMALL;
    return bot.ownerHas().lt(investment) ? INSUFFICIENT_BALANCE : undefined;
  };
  const problem = reason();
  const outlook = bot.outlook();
  return {
    answer: {
      check_result: !problem,
      ...(problem && { reason: problem }),
      delta_quote_investment: written(investment),
      ...pricesBeforeAndAfter(bot, { ...outlook, money: outlook.money.add(investment) }),
    },
    run: () => bot.changeLeverage(leverage, investment),
  };
}
