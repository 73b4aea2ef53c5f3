import { useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRunningBots } from '@/core/orders/liveOrderHooks';
import { existingBotsOf, nameOfBot } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { MessageKey } from '@/locales/en';

/**
 * Text key for the name of a bot's type. As long as only `type` is known, not the bot itself, trailing orders get the
 * name of all smart trades: they share that type.
 */
export const botKindOf = (bot: BotOrder | undefined, type: string): MessageKey =>
  (bot ? nameOfBot(bot) : existingBotsOf(type)?.name) ?? 'place_unknown_bot';

/** Gives the name of a bot's type, such as "Grid Bot". */
export type BotKindText = (bot: { id: string; type: string }) => string;

export function useBotKinds(): BotKindText {
  const $st = useStr();
  const bots = useRunningBots().data;
  return useMemo(() => {
    const byId = new Map(bots?.map((bot) => [bot.id, bot as BotOrder]));
    return ({ id, type }) => $st(botKindOf(byId.get(id), type));
  }, [$st, bots]);
}
