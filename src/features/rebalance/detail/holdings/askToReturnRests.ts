/*
 * Builds the confirmation for returning leftovers, with one fact per coin, and hands over the
 * request to be sent along with the texts for success and failure.
 */
import { type Desk, makeChange } from '@/features/bots';
import { ErrorGenerate } from '@/lib/common/failure';
import { amountText } from '@/lib/common/figures';
import type { MessageKey } from '@/locales/en';
import { confirmMoney } from '@/ui/sheets/confirmMoney';
import type { smallBalancesOf } from './holdings';

/** The service's code for "there are no leftovers". */
const NOTHING_TO_GIVE = -20_002;

/**
 * Only the code -20002 gets a message of its own; a failure with another code gets the general
 * one.
 */
const failureText = (failure: unknown): MessageKey => {
  const { code } = ErrorGenerate.formatterError(failure);
  return code === NOTHING_TO_GIVE ? 'sr_allocate_small_balance_error_20002' : 'sr_allocate_small_balance_error';
};

/** Asks before a bot returns the leftovers of coins that have left its portfolio. */
export function askToReturnRests(orderId: string, rests: ReturnType<typeof smallBalancesOf>, desk: Desk): void {
  const { $st, api } = desk;
  // The result isn't awaited, so the caller goes on at once. Units are left out of the values
  // because each title already names the coin.
  void confirmMoney({
    title: $st('sr_allocate_small_balance'),
    facts: rests.map(({ base, baseDisplay, currentBaseAmount }) => ({
      name: base,
      title: baseDisplay,
      value: amountText(currentBaseAmount, baseDisplay, { exact: true, unit: false }),
    })),
    notes: [$st('sr_allocate_small_balance_desc'), $st('sr_allocate_small_balance_tips')],
    action: $st('sr_allocate_action'),
    // A function, so that the request isn't made while the sheet is being built.
    send: () =>
      makeChange(api.allocateSRSmallBalance(orderId), 'sr_allocate_small_balance_success', desk, {
        textOf: (failure) => $st(failureText(failure)),
      }),
  });
}
