import { firstValueFrom } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { partOfLeader } from '@/lib/bot-trading/copyShare';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotName } from '@/lib/trade/api/botCalls';
import { transferOutcomeText } from '@/lib/trade/followTransfer';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { WireBotTransfer } from '@/lib/trade/wireBotAnswers';
import { TransferType } from '@/lib/trade/wireBotSettings';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ToastPosition, toastPosition } from '@/ui/overlays/toast';
import type { Desk } from '../BotKind';
import { screens } from '../lazyScreens';
import { leaderRatio } from '../stop/leaderPart';
import { type BotTransfer, type MovedMoney, moveMoney, READING_TIME } from '../transfers/moveMoney';

/** The least profit that is worth a transfer, in any coin. */
export const MIN_PROFIT_WITHDRAWN_VALUE = '0.000001';

const PLACES = 8;
const TIME_FOR_EACH = 10_000;

export const releasable = (profit: DecimalInput): SafeDecimal =>
  new SafeDecimal(profit).toDecimalPlaces(PLACES, SafeDecimal.ROUND_DOWN);

/**
 * Takes profit out of a bot. `named` is the coin that the user was told, where the request has to name another one.
 */
export const profitTransfer = (bot: BotName, profit: DecimalInput, coin: string, named = coin): BotTransfer => ({
  ...bot,
  transfer: { type: TransferType.profit, direction: 'out', amount: releasable(profit).toString(), coin },
  named,
});

export type CoinAmount = readonly [amount: string, coin: string];

/**
 * The user's part of profit that is taken out of a bot: of a copy's profit, a part goes to the owner of the original.
 */
export function arriving(profit: DecimalInput, bot: BotOrder | undefined): SafeDecimal {
  const whole = new SafeDecimal(profit);
  return bot ? whole.sub(partOfLeader(whole, leaderRatio(bot))) : whole;
}

/** Amounts that have arrived from all bots, by coin, in the order in which the coins came first. */
function releasedAmounts(moved: readonly MovedMoney[], bots: readonly BotOrder[]): CoinAmount[] {
  const sums = new Map<string, SafeDecimal>();
  for (const { outcome, orderId, transfer, named = transfer.coin } of moved) {
    if (outcome.state !== 'done') continue;
    const { coin = named, amount = transfer.amount }: Partial<WireBotTransfer> = outcome.record;
    const own = arriving(
      amount,
      bots.find(({ id }) => id === orderId),
    );
    sums.set(coin, (sums.get(coin) ?? new SafeDecimal(0)).add(own));
  }
  return [...sums].map(([coin, sum]) => [sum.toString(), coin]);
}

/**
 * Text about the most important transfer that isn't done. Transfers whose outcome isn't known get a message of their
 * own.
 */
function remark(moved: readonly MovedMoney[], $st: Desk['$st']): string {
  const outcomes = moved.map(({ outcome }) => outcome);
  const worst = outcomes.find(({ state }) => state === 'pending') ?? outcomes.find(({ state }) => state === 'refused');
  const transfer: Pick<WireBotTransfer, 'type' | 'direction'> = { type: TransferType.profit, direction: 'out' };
  const isTold = worst?.state === 'pending' || worst?.state === 'refused';
  return isTold ? transferOutcomeText(worst, transfer, $st) : '';
}

interface ReleaseOptions {
  /** Bot that the user may share afterwards, where the profit came from a single one. */
  order?: BotOrder;
  /** Bots that give out the profit, as far as they are known: a copy gives a part of it to somebody else. */
  bots?: readonly BotOrder[];
  /**
   * Called when some profit is or may be still in the bots: the sheet stays open then, and has to read the amounts
   * again.
   */
  onUnfinished?: () => void;
}

/**
 * Takes profit out of bots while the user waits, and celebrates the amounts that have arrived. Answers, as
 * `confirmMoney` expects, whether the question is settled: after a refusal the user can try again, but nobody sends
 * anew what may be on its way.
 */
export async function releaseProfits(
  transfers: readonly BotTransfer[],
  { api, sheet, $st }: Desk,
  { order, bots = [], onUnfinished }: ReleaseOptions = {},
): Promise<boolean> {
  // The page that celebrates loads while the money moves.
  screens[MainRouterName.ShareGuideModalPage].preload();
  const total = transfers.length;
  const longest = total > 1 ? total * TIME_FOR_EACH : undefined;
  const moved = await firstValueFrom(moveMoney(transfers, api, longest));
  const amounts = releasedAmounts(moved, bots);
  const success = moved.filter(({ outcome }) => outcome.state === 'done').length;
  const count = total > 1 ? $st('batch_release_success_toast', { success, total }) : '';
  const text = [count, remark(moved, $st)].filter(Boolean).join('\n');
  // Shows the text at the bottom: the middle belongs to the page that celebrates.
  if (text) toastPosition(text, ToastPosition.bottom, READING_TIME);
  if (moved.some(({ outcome }) => outcome.state === 'unknown')) {
    tellOutcomeUnknown({ text: $st('bot_transfer_unknown') });
  }
  if (amounts.length === 0) {
    const isOver = moved.some(({ outcome }) => outcome.state !== 'refused');
    if (isOver && !onUnfinished) sheet.dismissAll();
    onUnfinished?.();
    return isOver;
  }
  sheet.dismissAll();
  navigate(MainRouterName.ShareGuideModalPage, { profitAndQuotes: amounts, order });
  return true;
}
