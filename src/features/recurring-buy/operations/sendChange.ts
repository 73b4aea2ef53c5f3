import type { Observable } from 'rxjs';
import type { Desk } from '@/features/bots';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { parseTradeError } from '@/lib/trade/serverErrors/tradeErrors';
import type { MessageKey } from '@/locales/en';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';

/** People must have time to read that the outcome isn't known. */
const FAILURE_TIME = 4000;

export function tellFailure(failure: unknown, { sheet, $st }: Pick<Desk, 'sheet' | '$st'>): void {
  // What may have worked isn't offered again; what was refused can be corrected.
  if (isOutcomeUnknown(failure)) sheet.dismissAll();
  toast(parseTradeError(failure, $st) || $st('service_failed'), FAILURE_TIME);
}

/** Sends a change of a bot, once. The pages that follow the bot show what became of it. */
export function sendChange(change: Observable<unknown>, done: MessageKey, desk: Desk): void {
  ProgressHud.during(change).subscribe({
    next() {
      desk.sheet.dismissAll();
      toast(desk.$st(done));
    },
    error: (failure) => tellFailure(failure, desk),
  });
}
