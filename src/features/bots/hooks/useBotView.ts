import { useEffect, useState } from 'react';
import { Log } from '@/core/log/Log';
import type { BotType } from '@/lib/trade/orderModel/ExchangeOrder';
import type { BotView } from '../BotKind';
import { existingBotsOf } from '../kinds';

const views = new Map<string, BotView<BotType>>();

const TRY_AGAIN_AFTER = 3000;

/** What is heavy about bots of a type: nothing until it has loaded, which is tried until it works. */
export function useBotView(orderType: string): BotView<BotType> | undefined {
  const [, setLoaded] = useState('');
  useEffect(() => {
    const bots = existingBotsOf(orderType);
    if (!bots || views.has(orderType)) return;
    let isShown = true;
    let timer: ReturnType<typeof setTimeout>;
    const load = () =>
      bots.load().then(
        (module) => {
          views.set(orderType, module.default);
          if (isShown) setLoaded(orderType);
        },
        (failure) => {
          Log.w('bots', `The view of ${orderType} didn't load`, failure);
          if (isShown) timer = setTimeout(load, TRY_AGAIN_AFTER);
        },
      );
    void load();
    return () => {
      isShown = false;
      clearTimeout(timer);
    };
  }, [orderType]);
  return views.get(orderType);
}
