import { atKnownPrices } from '@/core/market/botOrderTickers';
import type { Desk, Operation } from '@/features/bots';
import { loadBotView, openMoreSheet } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { profitOf } from '@/lib/trade/profit/orderProfit';

/** Does something with a copy. Whoever has several is asked which one: two copies are never mixed up. */
export function withCopy(copies: readonly BotOrder[], desk: Desk, act: (copy: BotOrder) => void): void {
  const [only, ...more] = copies;
  if (!only) return;
  if (more.length === 0) {
    act(only);
    return;
  }
  const rows = copies.map((copy, place): Operation => {
    const { totalCost } = profitOf(atKnownPrices(copy));
    return {
      type: copy.id,
      name: 'copy_which',
      text: desk.$st('copy_choice', { place: copies.length - place, amount: amountText(totalCost, copy.quote) }),
      icon: 'copy',
      run: () => act(copy),
    };
  });
  openMoreSheet(rows, desk, { title: desk.$st('copy_which') });
}

/** Stops a copy in the way of its kind. */
export const stopCopy =
  (desk: Desk) =>
  async (copy: BotOrder): Promise<void> => {
    const view = await loadBotView(copy.orderType);
    desk.sheet.dismissAll();
    view?.stop(atKnownPrices(copy) as never, desk);
  };

/** Opens the sheet for more money. */
export const addToCopy =
  (desk: Desk) =>
  async (copy: BotOrder): Promise<void> => {
    const view = await loadBotView(copy.orderType);
    const add = view?.more?.(atKnownPrices(copy) as never, desk).find(({ type }) => type === 'addPosition');
    add?.run();
  };
