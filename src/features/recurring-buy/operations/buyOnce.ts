import { map, merge, type Observable, switchMap, take, takeUntil, timer } from 'rxjs';
import { untilSignOut } from '@/core/account/signedInUser';
import { type Desk, tellFailure } from '@/features/bots';
import { changeMade } from '@/lib/common/lostOutcome';
import { type AcceptedBuy, CopyBotApi } from '@/lib/trade/api/CopyBotApi';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';

/**
 * How long the user has to wait for the buy (ms). After that they can do something else, and a toast tells the result
 * later.
 */
const PATIENCE = 8000;
const LONGEST = 180_000;
const READING_TIME = 4000;

function tellEnd(isBought: boolean, { $st }: Pick<Desk, '$st'>): void {
  if (isBought) {
    changeMade.next();
    toast($st('enhance_aip_add_invest_buy_once_success'));
  } else toast($st('enhance_aip_add_invest_buy_once_failed'), READING_TIME);
}

/** Result of the buy, or the accepted buy itself if no result comes in time. */
const firstNews = (buy: AcceptedBuy): Observable<boolean | AcceptedBuy> =>
  merge(CopyBotApi.transferEnd(buy), timer(PATIENCE).pipe(map(() => buy))).pipe(take(1));

/** Buys once at the market price. The order is sent once; an accepted one may still fail. */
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
