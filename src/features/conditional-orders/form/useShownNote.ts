import { useIsOwnBotShown } from '@/core/follow/shownBots';
import { useStr } from '@/core/i18n/useTranslators';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/**
 * Note that tells experts that others will see their smart trade. Other bots say so in the question before they start,
 * but a smart trade has no such question.
 */
export function useShownNote(): string | undefined {
  const $st = useStr();
  return useIsOwnBotShown(ExchangeOrderType.smartTrade) ? $st('bot_shown_to_all') : undefined;
}
