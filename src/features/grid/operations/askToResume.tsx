/*
 * Asks the user to confirm that a paused grid goes on, and sends the call when they agree.
 * `askToResume` hands over a function instead of a fixed question, so that the facts, warnings and
 * links can be built from the latest price. `nearStops` decides which stops appear in them;
 * without a price none does.
 */
import { BehaviorSubject } from 'rxjs';
import { type Desk, distantPrice, makeChange } from '@/features/bots';
import { priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import type { MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { confirmAtPrice } from '../confirmAtPrice';
import { ModifyPriceView } from '../detail/params/ModifyPriceView';
import type { StopKind } from '../detail/params/stopPrices';

type Stops = { readonly [Kind in StopKind]?: number };

/** Stop prices so close to the current price that the bot would end soon after it resumes. */
export function nearStops(latest: number, stops: Stops): StopKind[] {
  // The bounds lie 2% from the stop and are excluded: a take profit of 200 is near above 196, a
  // stop loss of 100 below 102. A missing or zero stop is skipped. Both kinds can be in the list,
  // take profit first.
  const { 'stop-profit': profit, 'stop-loss': loss } = stops;
  const near: StopKind[] = [];
  if (profit && new SafeDecimal(latest).gt(SafeDecimal.mul(profit, '0.98'))) near.push('stop-profit');
  if (loss && new SafeDecimal(latest).lt(SafeDecimal.mul(loss, '1.02'))) near.push('stop-loss');
  return near;
}

/**
 * Each kind that `nearStops` can return needs its entry here.
 */
const TEXTS = {
  'stop-profit': {
    title: 'grid_param_take_profit',
    warning: 'gird_v3_restart_content_2',
    change: 'grid_v3_restart_bottom_2',
  },
  'stop-loss': {
    title: 'grid_param_stop_loss',
    warning: 'gird_v3_restart_content_3',
    change: 'grid_v3_restart_bottom_1',
  },
} as const;

/** Shows how the price has moved while a grid was paused, and lets the grid resume. */
export function askToResume(bot: OrderOf<'gridV3'>, desk: Desk): void {
  const { api, sheet, $st } = desk;
  const { pausePrice, trailing, stop } = bot.exchangeGridV3Order;
  const stops: Stops = { 'stop-profit': trailing, 'stop-loss': stop };
  const inQuote = (price: number | undefined) => priceWithCoin(price, bot.quote, bot);
  const question = ({ latest }: { latest?: number }): MoneyQuestion => {
    // One list feeds the facts, warnings and links, so the three name the same stops in the same
    // order.
    const near = latest ? nearStops(latest, stops) : [];
    return {
      title: $st('grid_v3_resume_question'),
      action: $st('gird_v3_restart_title'),
      facts: [
        { name: 'paused', title: $st('grid_v3_suspend_price'), value: inQuote(pausePrice) },
        { name: 'latest', title: $st('grid_current_price'), value: inQuote(latest) },
        ...near.map((kind) => ({
          name: kind,
          title: $st(TEXTS[kind].title),
          value: distantPrice(stops[kind], bot.quote, latest, $st),
        })),
      ],
      notes: [$st('gird_v3_restart_content_1', { base: bot.baseDisplay })],
      warnings: near.map((kind) => $st(TEXTS[kind].warning)),
      links: near.map((kind) => ({
        name: kind,
        text: $st(TEXTS[kind].change),
        // The editor gets the stop's price as it was when `askToResume` was called, because
        // `stops` is read from the bot once.
        open: () => {
          const form = <ModifyPriceView {...{ kind, bot, desk }} price={stops[kind]} />;
          sheet.present(StackBottomSheetType.custom, form);
        },
      })),
      // The grid resumes only through this call; building the question again changes nothing.
      send: () => makeChange(api.setGridResume(bot.id, bot.orderType), 'grid_v3_changed', desk),
    };
  };
  // Open sheets are closed first, as the reverse order could close the question too.
  sheet.dismissAll();
  void confirmAtPrice(bot, question, new BehaviorSubject({}));
}
