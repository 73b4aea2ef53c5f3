import { map, merge, type Observable, switchMap, take, takeUntil, timer } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { type Desk, tellFailure } from '@/features/bots';
import { type AcceptedBuy, CopyBotApi } from '@/lib/trade/api/CopyBotApi';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';

/** Whoever has waited so long may go on with something else: the end is told when it comes. */
const PATIENCE = 8000;
const LONGEST = 180_000;
const READING_TIME = 4000;

function tellEnd(isBought: boolean, { $st }: Pick<Desk, '$st'>): void {
  if (isBought) toast($st('enhance_aip_add_invest_buy_once_success'));
  else toast($st('enhance_aip_add_invest_buy_once_failed'), READING_TIME);
}

/** How the buy ended, or that it hasn't yet. */
const firstNews = (buy: AcceptedBuy): Observable<boolean | AcceptedBuy> =>
  merge(CopyBotApi.transferEnd(buy), timer(PATIENCE).pipe(map(() => buy))).pipe(take(1));

/** Buys once more, whatever the price is. The order is sent once; an accepted one may still fail. */
export function buyOnce(botId: string, amount: string, desk: Pick<Desk, 'sheet' | '$st'>): void {
  const buying = CopyBotApi.cbOrdersEnhancedAipTransfer(botId, amount).pipe(switchMap(firstNews));
  ProgressHud.during(buying).subscribe({
    next(news) {
      desk.sheet.dismissAll();
      if (typeof news === 'boolean') {
        tellEnd(news, desk);
        return;
      }
      toast(desk.$st('transfer_still_pending'), READING_TIME);
      CopyBotApi.transferEnd(news)
        .pipe(untilSignOut(), takeUntil(timer(LONGEST)))
        .subscribe((isBought) => tellEnd(isBought, desk));
    },
    error: (failure) => tellFailure(failure, desk),
  });
}
