import { useEffect } from 'react';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { navigate } from '@/core/navigation/navigate';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import type { Desk } from '../BotKind';
import { botTitle } from '../botTitle';
import { BotFilterProvider } from '../filter';
import { loadBotView } from '../hooks/useBotView';
import { useDesk } from '../hooks/useDesk';
import { existingBotsOf, nameOfBot } from '../kinds';
import { OrderPairType } from '../vocabulary';
import type { FollowedEnd } from './botEvents';
import { holdsCoins, pairToFollow } from './followed';

/**
 * Shows the user's bots of the same type after a copied bot has stopped, and asks whether the user's similar bot should
 * stop too.
 */
export async function askToEnd({ order, isSimilarOrder }: FollowedEnd, desk: Desk): Promise<void> {
  const { $st } = desk;
  const bots = existingBotsOf(order.orderType);
  if (!bots) return;
  const pair = pairToFollow(order);
  if (pair) changeExchangeSymbolInfo(pair);
  BotFilterProvider.setBotFilterInfo({
    // Bots of several coins have no pair by which to find them.
    orderPairType: pair && !holdsCoins(order) ? OrderPairType.current : OrderPairType.all,
    orderType: [order.orderType],
  });
  navigate('main.TRADE');
  const view = await loadBotView(order.orderType);
  const facts = view?.facts?.(order as never, $st) ?? [];
  const name = `${$st(nameOfBot(order) ?? bots.name)} ${botTitle(order)}`;
  const content = [[$st('copy_order_info_1'), name], ...facts].map((fact) => fact.join(': ')).join('\n');
  if (!isSimilarOrder) {
    commonAlertShow({
      title: $st('copy_order_cancel_title'),
      content: `${$st('copy_order_cancel_title_2')}\n\n${content}`,
      confirmTitle: $st('button_ok'),
      singleButton: true,
    });
    return;
  }
  commonAlertShow({
    title: $st('grid_pro_confirm'),
    content: `${$st('copy_order_cancel_title_1')}\n\n${content}`,
    cancelTitle: $st('bot_keep_running'),
    confirmTitle: $st('grid_pro_stop'),
    // Each kind of bot asks in its own way what should become of the coins.
    confirmActon: () => view?.stop(order as never, desk),
  });
}

/** Reacts to the end of a copied bot. It draws nothing. */
export function CopyPlaceAnchor({ value }: { value: FollowedEnd }) {
  const desk = useDesk();
  // biome-ignore lint/correctness/useExhaustiveDependencies: it asks once
  useEffect(() => {
    void askToEnd(value, desk);
  }, [value]);
  return null;
}
