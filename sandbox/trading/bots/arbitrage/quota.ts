import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FSAInvestRemainReason } from '@/lib/trade/wireArbitrage';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { Refusal } from '../../../service';
import type { Bot } from '../Bot';

/** Largest investment of one user in a smaller coin, in USDT. */
const MOST_IN_COIN = 50_000;
const WITHOUT_QUOTA = ['BTC', 'ETH'];
const OVER_QUOTA = -60_003;

/** Amount that a user with these bots may still invest in a coin; undefined where there is no limit. */
export function quotaLeft(bots: readonly Bot[], coin: string): SafeDecimal | undefined {
  if (WITHOUT_QUOTA.includes(coin)) return undefined;
  const running = bots.filter(({ isRunning, origin, market }) => {
    return isRunning && origin.type === ExchangeOrderType.fsa && market.base.code === coin;
  });
  const invested = SafeDecimal.sum(running.map((bot) => bot.invested()));
  return SafeDecimal.max(0, new SafeDecimal(MOST_IN_COIN).sub(invested));
}

export function refuseOverQuota(bots: readonly Bot[], coin: string, investment: SafeDecimal): void {
  const most = quotaLeft(bots, coin);
  if (!most || investment.lte(most)) return;
  const reason = FSAInvestRemainReason.single_coin_investment_alt_coin;
  throw new Refusal(OVER_QUOTA, 'The investment is too high', { reason, max_investment: String(MOST_IN_COIN) });
}
