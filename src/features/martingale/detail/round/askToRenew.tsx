/*
 * Opens the question whether to end the round early, and sends the request once the user agrees.
 * The question is a function of the gain and is handed over together with the gain's stream, so
 * its figure can be renewed while it is open. The hook for the color needs a component, which is
 * why the gain is rendered by a small one of its own.
 */
import { StyleSheet } from 'react-native';
import type { BehaviorSubject } from 'rxjs';
import { type Desk, makeChange } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import { readServiceError, type TextLookup } from '@/lib/trade/serverErrors/serviceError';
import type { MessageKey } from '@/locales/en';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { Text } from '@/ui/text/Text';
import type { Martingale } from '../../martingaleBot';

const REFUSALS: Partial<Record<string, MessageKey>> = {
  '-30013': 'martingale_renew_failed_same_round',
  '-30014': 'martingale_renew_failed_invalid_round',
};

/**
 * Codes outside the table, or a failure without a code, get the general message.
 */
const refusalText = (failure: unknown, $st: TextLookup): string =>
  $st(REFUSALS[String(readServiceError(failure).code)] ?? 'martingale_renew_failed_toast');

const styles = StyleSheet.create({ gain: { fontSize: 14, lineHeight: 20, fontWeight: '700' } });

/**
 * Takes the formatted text rather than the number, because the color is derived from that text.
 */
function Gain({ children }: { children: string }) {
  const colorOf = useGainColor();
  return <Text style={[styles.gain, { color: colorOf(children) }]}>{children}</Text>;
}

/**
 * Asks whether to end the running round early, which sells its coins at the current price. `profit` is the round's gain
 * or loss so far, in the quote coin; nothing while the price is unknown.
 */
export function askToRenew(bot: Martingale, profit: BehaviorSubject<number | undefined>, desk: Desk): void {
  const { api, $st } = desk;
  const question = (gain: number | undefined): MoneyQuestion => ({
    title: $st('mtg_renew_title'),
    action: $st('martingale_renew'),
    facts: [
      {
        name: 'profit',
        title: $st('martingale_renew_warning_profit_this_round'),
        value: <Gain>{amountText(gain, bot.quote, { sign: true })}</Gain>,
      },
    ],
    notes: [$st('martingale_renew_warning_content', { coin: bot.baseDisplay })],
    // A function, so the request isn't even created while the question is merely built or rebuilt.
    send: () =>
      makeChange(api.renewMartingale(bot.id), 'martingale_renew_success_toast', desk, { textOf: refusalText }),
  });
  // The result is dropped on purpose: the caller returns at once, and the outcome is reported
  // through `makeChange`.
  void confirmMoney(question, profit);
}
