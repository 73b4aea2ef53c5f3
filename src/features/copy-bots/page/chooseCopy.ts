import { concatMap, filter, firstValueFrom, take, takeUntil, timer } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { atKnownPrices } from '@/core/market/botOrderTickers';
import { ExchangeDataProvider } from '@/core/market/ExchangeDataProvider';
import type { Desk, Operation } from '@/features/bots';
import { loadBotView, openMoreSheet, useDesk } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import { liveBot } from '@/lib/trade/api/liveOrders';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { profitOf } from '@/lib/trade/profit/orderProfit';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';

type Act = (copy: BotOrder, desk: Desk) => void;

/**
 * Does something with one of the user's copies. If there are several, it asks which one, by number, amount and date:
 * copies with the same amount can't be mixed up.
 */
export function useChosenCopy(): (copies: readonly BotOrder[], act: Act) => void {
  const desk = useDesk();
  const dates = useDateFormatter();
  return (copies, act) => {
    const [only, ...more] = copies;
    if (!only) return;
    if (more.length === 0) {
      act(only, desk);
      return;
    }
    const rows = copies.map((copy, place): Operation => {
      const { totalCost } = profitOf(atKnownPrices(copy));
      const number = copy.copyNumber ?? copies.length - place;
      const amount = amountText(totalCost, copy.quote);
      return {
        type: copy.id,
        name: 'copy_which',
        text: desk.$st('copy_choice', { number, amount, date: dates.year_minute(copy.timestamp) }),
        icon: 'copy',
        run: () => act(copy, desk),
      };
    });
    openMoreSheet(rows, desk, { title: desk.$st('copy_which') });
  };
}

/** Stops a copy as bots of its type are stopped. */
export const stopCopy: Act = async (copy, desk) => {
  const view = await loadBotView(copy.orderType);
  desk.sheet.dismissAll();
  view?.stop(atKnownPrices(copy) as never, desk);
};

/** How long to wait for a new copy (ms). It buys its coins first, which takes seconds. */
const READY_WITHIN = 10_000;

/** Operation that adds money to a copy; nothing while the copy can't take any. */
async function addingTo(copy: BotOrder, desk: Desk): Promise<Operation | undefined> {
  const view = await loadBotView(copy.orderType);
  return view?.more?.(atKnownPrices(copy) as never, desk).find(({ type }) => type === 'addPosition');
}

/** Waits until money can be added to a copy, so that a press on a new copy isn't lost. */
const whenReady = ({ id: orderId, orderType }: BotOrder, desk: Desk): Promise<Operation | undefined> =>
  firstValueFrom(
    ProgressHud.during(
      liveBot(ExchangeDataProvider.accountWebSocket, desk.api, { orderId, orderType }).pipe(
        concatMap(async ({ data }) => data && addingTo(data.gridOrder as BotOrder, desk)),
        filter((operation) => operation !== undefined),
        take(1),
        takeUntil(timer(READY_WITHIN)),
        untilSignOut(),
      ),
    ),
    { defaultValue: undefined },
  );

/** Opens the sheet that adds money to a copy. */
export const addToCopy: Act = async (copy, desk) => {
  const add = (await addingTo(copy, desk)) ?? (await whenReady(copy, desk));
  if (add) add.run();
  else toast(desk.$st('copy_not_trading'));
};
