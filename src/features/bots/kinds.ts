import type { BotOrder, BotType, ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { MessageKey } from '@/locales/en';
import type { BotForm, BotKind, BotLine, ExistingBots } from './BotKind';

const existing = new Map<string, ExistingBots<BotType>>();
const forms = new Map<string, BotForm>();
const lines = new Map<string, BotLine>();

/** Adds a kind of bot. The app does this for each kind once, as it starts. */
export function registerBotKind<T extends BotType>(kind: BotKind<T>): void {
  // The cast is safe: an entry is found by an order's type, and only gets orders of that type.
  const orders = kind.orders as unknown as Record<string, ExistingBots<BotType>>;
  for (const [type, bots] of Object.entries(orders)) existing.set(type, bots);
  for (const [key, form] of Object.entries(kind.forms)) forms.set(key, form);
  for (const [name, line] of Object.entries(kind.lines)) lines.set(name, line);
}

export const isBot = (order: ExchangeOrder): order is BotOrder => existing.has(order.orderType);

/** Entry for existing bots of a type; nothing for types whose bots can't be shown yet. */
export const existingBotsOf = (orderType: string): ExistingBots<BotType> | undefined => existing.get(orderType);

export const botFormOf = (key: string): BotForm | undefined => forms.get(key);

export const botLineOf = (name: string): BotLine | undefined => lines.get(name);

/**
 * Name of a bot. Some types do several things: their bots are named by their records, or after the form in which each is
 * made.
 */
export function nameOfBot(bot: BotOrder): MessageKey | undefined {
  const kind = existingBotsOf(bot.orderType);
  return kind?.nameOf?.(bot) ?? (kind?.formKey && botFormOf(kind.formKey(bot))?.title) ?? kind?.name;
}
