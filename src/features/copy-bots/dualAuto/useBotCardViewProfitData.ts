import { useEffect, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useDualIndexPriceWithEnable } from '@/core/market/dualIndexHooks';
import { now } from '@/lib/common/serverTime';
import { useOriginOrderFromBot, useOriginOrdersFromBot } from '@/lib/earn/originOrderHooks';
import type { WireAutoStrategy } from '@/lib/earn/wireAutoStrategy';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { type Return, returnsOf } from '../headline';
import { type DualAutoBot, dualAutoReturns, isCycling, totalProfitApy } from './headline';

/** The price by which a strategy is worth something; nothing as long as there is none, and nobody asks for it. */
export function useOriginOrderIndexPrice(strategy: WireAutoStrategy | undefined, enabled: boolean): string | undefined {
  const { base = '', currency = '' } = strategy ?? {};
  return useDualIndexPriceWithEnable(base, enabled && base !== '', currency)?.index;
}

/**
 * What all strategies of a bot have earned, as a fraction of a year. It is worked out once for each card: figures that move
 * in a list can't be compared.
 */
export function useDualAutoTotalProfitApy(bot: CopyBot | DualAutoBot, isShow: boolean): number | undefined {
  const { qv_order_id: id } = bot;
  const [held, hold] = useState<{ id: string; apy: number }>();
  const known = held?.id === id ? held.apy : undefined;
  const isAsked = isShow && known === undefined && isDualAuto(bot) && isCycling(bot);
  const { data: current } = useOriginOrderFromBot(isAsked ? id : undefined);
  const { data: all } = useOriginOrdersFromBot(isAsked ? id : undefined);
  const price = useOriginOrderIndexPrice(current, isAsked);
  const apy = isAsked ? totalProfitApy(all?.list ?? [], price) : undefined;
  useEffect(() => {
    if (apy !== undefined) hold({ id, apy });
  }, [apy, id]);
  return known ?? apy;
}

const isDualAuto = (bot: CopyBot | DualAutoBot): bot is DualAutoBot => bot.qv_order_type === 'dual_auto';

/** What sums up a bot on its card, whatever it does. `isShow`: the card is on the screen. */
export function useBotCardViewProfitData(bot: CopyBot | DualAutoBot, isShow: boolean): readonly Return[] {
  const $st = useStr();
  const apy = useDualAutoTotalProfitApy(bot, isShow);
  return isDualAuto(bot) ? dualAutoReturns(bot, $st, now(), apy) : returnsOf(bot, $st, now());
}
