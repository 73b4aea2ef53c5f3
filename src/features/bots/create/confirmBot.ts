import { BehaviorSubject } from 'rxjs';
import { isOwnBotShown } from '@/core/follow/shownBots';
import { $st } from '@/core/i18n/translate';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { confirmMoney, type LiveQuestion, type MoneyQuestion } from '@/ui/sheets/confirmMoney';

export interface BotQuestion extends Omit<MoneyQuestion, 'title' | 'action' | 'send'> {
  type: ExchangeOrderType;
  /** Creates the bot, with the `createBot` of a form. Fails when there is no bot, once the user knows why. */
  create: () => Promise<unknown>;
}

/**
 * Asks the user before the bot of a form starts. Answers whether there is a bot; after a refusal the user can change
 * the form.
 */
export function confirmBot(question: BotQuestion): Promise<boolean>;
export function confirmBot<Now>(...question: LiveQuestion<BotQuestion, Now>): Promise<boolean>;
export async function confirmBot(
  question: BotQuestion | ((now: unknown) => BotQuestion),
  live: BehaviorSubject<unknown> = new BehaviorSubject<unknown>(undefined),
): Promise<boolean> {
  let isCreated = false;
  await confirmMoney((now) => {
    const { type, create, ...bot } = typeof question === 'function' ? question(now) : question;
    return {
      title: $st('params_confirmation_title'),
      action: $st('start_bot'),
      ...bot,
      notes: [...(bot.notes ?? []), isOwnBotShown(type) && $st('bot_shown_to_all')],
      async send() {
        isCreated = await create().then(
          () => true,
          () => false,
        );
        return true;
      },
    };
  }, live);
  return isCreated;
}
