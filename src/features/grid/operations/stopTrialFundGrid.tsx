import { cancelSingleOrder, type Desk } from '@/features/bots';
import type { OrderOf } from '@/lib/trade/orderModel/ExchangeOrder';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';

type GridV3 = OrderOf<'gridV3'>;

/** Least profit at which the bot can be stopped, in percent. */
const LEAST_PROFIT = 1;

/**
 * Stops a bot that works with the trial fund, once it has earned something. All its coins are then changed into the
 * coin that the bot earns.
 */
export function stopTrialFundGrid(bot: GridV3, desk: Desk): void {
  const { $st, sheet } = desk;
  const title = $st('trial_fund_order_title');
  // Without a price, the profit isn't known, and the bot can't be stopped either.
  if (!(bot.exchangeGridV3Order.totalProfitPercent > LEAST_PROFIT)) {
    const content = $st('trial_fund_order_not_allow_des');
    commonAlertShow({ title, content, confirmTitle: $st('button_ok'), singleButton: true });
    return;
  }
  const close = () => {
    sheet.dismissAll();
    cancelSingleOrder(bot, desk, true);
  };
  sheet.present(
    StackBottomSheetType.custom,
    <SheetContentWrap
      title={title}
      content={$st('trial_fund_order_des')}
      cancelButton={$st('trial_fund_order_close')}
      onCancel={close}
      confirmButton={$st('trial_fund_order_continue')}
      onConfirm={sheet.dismissAll}
    />,
  );
}
