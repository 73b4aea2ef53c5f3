import { useIsOwnBotShown } from '@/core/follow/shownBots';
import { useStr } from '@/core/i18n/useTranslators';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** For experts whose page tells of smart trades: these start without a question that would say so. */
export function useShownNote(): string | undefined {
  const $st = useStr();
  return useIsOwnBotShown(ExchangeOrderType.smartTrade) ? $st('bot_shown_to_all') : undefined;
}
