import { ReportManager } from '@/core/reports/ReportManager';

const report = (event: string) => (): void => void ReportManager.report(event);
const reportBot =
  (event: string) =>
  (orderType = 'orderType'): void =>
    void ReportManager.report(event, { value: orderType });

/** Reports of how far users get with moving their account, and with setting up their earlier bots and orders again. */
export const MigrateReport = {
  accountMigrate: report('account_update_account_app'),
  sheetMigrateUpdate: report('account_update_popup_app'),
  accountCheck: report('account_update_check_app'),
  reCreateBot: reportBot('recreate_bot_app'),
  reCreateBotCreate: reportBot('recreate_bot_create_app'),
  reCreateBotConfirm: report('recreate_bot_ok_app'),
  reCreateManual: report('recreate_manual_app'),
  reCreateManualCreate: report('recreate_manual_ok_app'),
};
