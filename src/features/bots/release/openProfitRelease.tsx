/*
 * Asks the user to confirm taking profit out of bots and, once confirmed, starts the transfers.
 * The sheet opens before the exchange has answered: a subject begins with undefined, and
 * confirmMoney gets it along with the function that turns its latest value into a question. That
 * question works out its figures with profitFigures and carries its own send step, which builds
 * one transfer for each bot worth it and leaves the rest to releaseProfits. The same offers thus
 * decide both what is shown and what is sent.
 */
import { BehaviorSubject, catchError, of } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportManager } from '@/core/reports/ReportManager';
import { amountText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { ReleasableProfit } from '@/lib/trade/api/botTransfers';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import type { Desk } from '../BotKind';
import { BatchReleaseProfitSheet } from './BatchReleaseProfitSheet';
import { profitFigures } from './profitFigures';
import { profitTransfer, releaseProfits } from './releaseProfits';

/** Question before profit is taken out. While the exchange is still asked how much it is, nothing can be taken out. */
function questionOf(
  bots: readonly BotOrder[],
  offers: readonly ReleasableProfit[] | undefined,
  desk: Desk,
): MoneyQuestion {
  const { sheet, $st } = desk;
  // Without offers these figures come from the bots alone, so they are already filled in while the
  // exchange is still asked. That is why the amounts and isReady below check offers themselves.
  const { open, extractable, shareRatio, drawn, coin } = profitFigures(bots, offers);
  const amount = (value: SafeDecimal) => (offers ? amountText(value, coin) : UNKNOWN_FIGURE);
  // With 8.5 extractable and a ratio of 0.1, 0.85 is shared and 7.65 is the user's own. Both rows
  // are left out when the ratio is 0.
  const shared = extractable.mul(shareRatio);
  const [only] = bots.length === 1 ? bots : [];
  const shares = [
    { name: 'own', title: $st('grid_extractable_profit'), value: amount(extractable.sub(shared)) },
    {
      name: 'shared',
      title: $st('grid_share_ratio_net_income', { percent: `${shareRatio.mul(100)}%` }),
      value: amount(shared),
    },
  ];
  const batch = <BatchReleaseProfitSheet desk={desk} />;
  return {
    title: $st('grid_pro_profit_extract'),
    leaves: amount(extractable),
    from: $st('grid_v4_profit_extractable'),
    facts: [
      ...(shareRatio.gt(0) ? shares : []),
      { name: 'drawn', title: $st('grid_profit_extract_4'), value: amountText(drawn, bots[0]?.quote ?? '') },
    ],
    notes: [$st('grid_v4_release_profit_des'), $st('grid_v4_profit_extractable_tips')],
    warnings: [offers && open.length === 0 && $st('transfer_profit_error_no_support')],
    links: [
      ...(only
        ? [
            {
              name: 'withdrawals',
              text: $st('grid_v4_profit_drawn_profit_history_to_go'),
              open: () => navigate(MainRouterName.GridProfitWithdraw, { exchangeOrder: only }),
            },
          ]
        : []),
      {
        name: 'batch',
        text: $st('batch_release'),
        open: () => sheet.present(StackBottomSheetType.custom, batch, ['80%'], { enableContentPanningGesture: false }),
      },
    ],
    action: $st('release_this_bot'),
    isReady: !!offers && open.length > 0,
    // Sends just the bots in open, those with more than 0.000001 to give. The request names each
    // bot's quote, while coin, which the user has read in the question, goes along as the name to
    // tell afterwards.
    send() {
      void ReportManager.report('grid_profit_just_this_bot');
      const transfers = open.map(({ bot: { id: orderId, orderType, quote }, profit }) =>
        profitTransfer({ orderId, orderType }, profit, quote, coin),
      );
      // All the bots go along, since each transfer looks up its bot by id to take off the part of
      // a copy's profit that isn't the user's.
      return releaseProfits(transfers, desk, { order: bots[0], bots });
    },
  };
}

/** Takes profit out of bots of one quote coin: mostly one bot, or all copies of one. */
export async function openProfitRelease(bots: readonly BotOrder[], desk: Desk): Promise<void> {
  desk.sheet.dismissAll();
  // Undefined means that the answer is still awaited. An empty list, as after a failure, means
  // that there is none, and makes the question fall back on the bots' figures.
  const offers = new BehaviorSubject<readonly ReleasableProfit[] | undefined>(undefined);
  // Without an answer from the exchange, the profit is calculated from the bots.
  const reading = desk.api
    .getAllReleaseProfit()
    .pipe(catchError(() => of([])))
    .subscribe((told) => offers.next(told));
  await confirmMoney((told) => questionOf(bots, told, desk), offers);
  reading.unsubscribe();
}
