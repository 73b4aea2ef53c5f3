import { useEffect, useState } from 'react';
import { loadTexts } from '@/core/i18n/texts';
import { Log } from '@/core/log/Log';
import { askForNewVersion, newVersion } from '@/core/newVersion';
import { useSubject } from '@/lib/common/streamHooks';
import type { BotType } from '@/lib/trade/orderModel/ExchangeOrder';
import { VIEW_TEXTS } from '../areas';
import type { BotView } from '../BotKind';
import { existingBotsOf } from '../kinds';

const views = new Map<string, BotView<BotType>>();

/**
 * Loads the components and actions for bots of a type, with their texts; nothing for types whose bots can't be shown
 * yet.
 */
export async function loadBotView(orderType: string): Promise<BotView<BotType> | undefined> {
  const bots = existingBotsOf(orderType);
  if (!bots || views.has(orderType)) return views.get(orderType);
  const [module] = await Promise.all([bots.load(), loadTexts(...VIEW_TEXTS, ...(bots.texts ?? []))]);
  views.set(orderType, module.default);
  return module.default;
}

const TRY_AGAIN_AFTER = 3000;

/**
 * The view of a type of bot, for components. Loading is tried until it works; until then there is no view, and
 * `BotViewLoading` stands in its place.
 */
export function useBotView(orderType: string): BotView<BotType> | undefined {
  // If the view has loaded before, the card is drawn only once.
  const [, setLoaded] = useState(() => (views.has(orderType) ? orderType : ''));
  const isOutdated = useSubject(newVersion);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was gone may be back, as with an earlier version
  useEffect(() => {
    let isShown = true;
    let timer: ReturnType<typeof setTimeout>;
    const load = () =>
      loadBotView(orderType).then(
        () => {
          if (isShown) setLoaded(orderType);
        },
        async (failure) => {
          Log.w('bots', `The view of ${orderType} didn't load`, failure);
          await askForNewVersion();
          if (isShown && !newVersion.value) timer = setTimeout(load, TRY_AGAIN_AFTER);
        },
      );
    void load();
    return () => {
      isShown = false;
      clearTimeout(timer);
    };
  }, [orderType, isOutdated]);
  return views.get(orderType);
}
