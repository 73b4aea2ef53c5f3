/*
 * Shows the effect of a change once more and sends it when the owner confirms. The price in the
 * adjustment is replaced by the latest one on every render, and the same object feeds both the
 * view and sendAdjustment. Sending has three ends: accepted, refused, and no answer at all, each
 * treated differently by the subscriber.
 */
import { defer } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { GridAdjustment } from '@/lib/bot-trading/grid/GridAPProcessor';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useTicker } from '@/lib/quotation/tickerHooks';
import { tellOutcomeUnknown } from '@/ui/alerts/tellOutcomeUnknown';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import type { AdjustedGrid } from './adjustOperation';
import { GridAdjustConfirmView } from './GridAdjustConfirmView';
import { sendAdjustment } from './sendAdjustment';

const RESULT_TIME = 4000;

interface Props extends AdjustedGrid {
  adjustInfo: GridAdjustment;
}

/** What a change does to the grid, to be read once more before it is sent. */
export function GridAdjustConfirmSheet({ adjustInfo, bot, desk }: Props) {
  const $st = useStr();
  const { base, quote } = bot;
  const latest = useTicker({ base, quote, interval: 1000 })?.latest;
  // Until the ticker has a price, the one in the parameters is used, so the view always has
  // something to calculate with.
  const currentPrice = latest ? new SafeDecimal(latest).toString() : adjustInfo.params.currentPrice;
  // A copy at both levels, because the adjustment belongs to the caller. A tap on confirm sends
  // the figures of the render that the owner is looking at.
  const adjustment = { ...adjustInfo, params: { ...adjustInfo.params, currentPrice } };
  // Through defer the request starts when the progress display subscribes, and an exception thrown
  // while building it reaches the error handler too.
  const confirm = () =>
    ProgressHud.during(defer(() => sendAdjustment(adjustment, { bot, desk }))).subscribe({
      next: ({ text, isRefused }) => {
        // After a refusal the sheets stay open, so the owner can read the reason in the toast and
        // try again or cancel.
        if (!isRefused) desk.sheet.dismissAll();
        toast(text, RESULT_TIME);
      },
      // It has got no answer.
      error: () => {
        // The change may or may not have reached the exchange. Closing the sheets keeps the owner
        // from sending it a second time with the next tap, and the message says that the outcome
        // is unknown.
        desk.sheet.dismissAll();
        tellOutcomeUnknown({ text: $st('bot_change_unknown') });
      },
    });
  return (
    <SheetContentWrap
      title={$st('grid_adjust_confirm_title')}
      content={<GridAdjustConfirmView adjustInfo={adjustment} bot={bot} />}
      cancelButton={$st('trade_cancel')}
      onCancel={desk.sheet.dismissAll}
      confirmButton={$st('trade_enter')}
      onConfirm={confirm}
    />
  );
}
