import { useEffect, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useDualIndexPriceWithEnable } from '@/core/market/dualIndexHooks';
import { now } from '@/lib/common/serverTime';
import { useOriginOrderFromBot, useOriginOrdersFromBot } from '@/lib/earn/originOrderHooks';
import type { WireAutoStrategy } from '@/lib/earn/wireAutoStrategy';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { type Return, returnsOf } from '../headline';
import { type DualAutoBot, dualAutoReturns, isCycling, totalProfitApy } from './headline';

/** Index price that tells what a strategy is worth. Nothing while it isn't known, or while `enabled` is false. */
export function useOriginOrderIndexPrice(strategy: WireAutoStrategy | undefined, enabled: boolean): string | undefined {
  const { base = '', currency = '' } = strategy ?? {};
  return useDualIndexPriceWithEnable(base, enabled && base !== '', currency)?.index;
}

/**
 * Annualized return of all strategies of a bot, as a fraction. It is worked out once for each card: figures that change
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

/** Returns on the card of a bot of any type. `isShow` says whether the card is on the screen. */
export function useBotCardViewProfitData(bot: CopyBot | DualAutoBot, isShow: boolean): readonly Return[] {
  const $st = useStr();
  const apy = useDualAutoTotalProfitApy(bot, isShow);
  return isDualAuto(bot) ? dualAutoReturns(bot, $st, now(), apy) : returnsOf(bot, $st, now());
}
