/*
 * Chooses the events by the way in which a bot was copied: one set up again after a move sends
 * two, a copy from the ranking sends one, and other copy types send none.
 */
import { ReportManager } from '@/core/reports/ReportManager';
import { MigrateReport } from '@/features/account-move';
import type { FollowOrder } from '@/features/trading';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** Reports that the user has confirmed a bot with the settings of another one. */
export function reportConfirmation(
  { copyType, copyFrom }: FollowOrder,
  orderType: ExchangeOrderType,
  { subType, sub_order_type }: { subType?: string; sub_order_type?: string } = {},
): void {
  if (copyType === OrderFollowType.migrate_reopen) {
    // The most specific name wins: a `smart_rebalance` bot with the `subType` `double_coins` is
    // reported as `double_coins`.
    MigrateReport.reCreateBotCreate(subType ?? sub_order_type ?? orderType);
    MigrateReport.reCreateBotConfirm();
  }
  if (copyType === OrderFollowType.home_rank && copyFrom) {
    void ReportManager.report('app_ranking_copy_ok', { value: copyFrom });
  }
}
