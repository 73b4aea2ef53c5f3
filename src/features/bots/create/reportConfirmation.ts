import { ReportManager } from '@/core/reports/ReportManager';
import { MigrateReport } from '@/features/account-move';
import type { FollowOrder } from '@/features/trading';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';

/**
 * Reports that the user has confirmed a bot with the settings of another one. `type` is the bot's sub-type, or its
 * order type if it has none.
 */
export function reportConfirmation({ copyType, copyFrom }: FollowOrder, type: string): void {
  if (copyType === OrderFollowType.migrate_reopen) {
    MigrateReport.reCreateBotCreate(type);
    MigrateReport.reCreateBotConfirm();
  }
  if (copyType === OrderFollowType.home_rank && copyFrom) {
    void ReportManager.report('app_ranking_copy_ok', { value: copyFrom });
  }
}
