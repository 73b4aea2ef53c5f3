import { report } from '@/core/reports/analytics';
import { AppReportEventName } from '@/core/reports/eventNames';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { AppState } from '@/core/store/AppState';
import { ErrorGenerate } from '@/lib/common/failure';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { BotId } from '@/lib/trade/api/copyTradeReads';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';

/** Name of the event for each part of a bot's card that can be pressed. */
const CARD = { detail: 'fw_bot_card', copy: 'fw_bot_view', comment: 'fw_bot_comment' } as const;

/** What the events about a bot's card say of the bot. */
const lookedAt = ({ qv_order_id, is_copy_trade }: WireCopyBot) => ({
  order_id: qv_order_id,
  state: is_copy_trade,
  sign: AppState.getState().accountInfo.userId !== undefined,
});

/** Events about what the user does with other users' bots. */
export const copyReports = {
  card(bot: WireCopyBot, from: string, button: keyof typeof CARD): void {
    report('homepage_copybot_click', { from, bot_id: bot.qv_order_id, click_btn: button });
    for (const event of [CARD[button], 'fw_sig_view']) {
      ReportUtils.reportEvent(`${event}_${bot.qv_order_type}`, [DATA_REPORT_CHANNEL.enumFirebase], lookedAt(bot));
    }
  },

  /** A press on the last line of a bot's card: "hot" for a post, "ad" for an offer of the exchange. */
  footer: (kind: 'hot' | 'ad', bot: WireCopyBot): void =>
    ReportUtils.reportEvent(`fw_bot_${kind}_${bot.qv_order_type}`, [DATA_REPORT_CHANNEL.enumFirebase], lookedAt(bot)),

  enter({ qv_order_id: order_id, qv_order_type: order_type }: BotId): void {
    void ReportManager.report(AppReportEventName.copybot_enter, { order_id, order_type });
  },

  share: (action: 'open' | 'share', { qv_order_id, qv_order_type }: BotId): void =>
    ReportUtils.reportShareCopyBot(action, qv_order_id, qv_order_type),

  maker: ({ qv_order_id: order_id, qv_order_type }: BotId): void =>
    ReportUtils.reportOrderFeedEvent('fw_detail_publisher', qv_order_type, { order_id }),

  /** The user has confirmed a copy, which is sent now. `available` is their balance of its coin. */
  confirm({ qv_order_id, qv_order_type, invest_min }: WireCopyBot, investment: string, available: DecimalInput): void {
    if (qv_order_type === ExchangeOrderType.gridV4) {
      const isEnough = new SafeDecimal(investment).gte(invest_min);
      void ReportManager.report(isEnough ? 'fw_invest_v2_normal' : 'fw_invest_v2_lower_invest');
    }
    const available_balance = SafeDecimal.known(available)?.toString() ?? -1;
    const values = { order_id: qv_order_id, investment, available_balance };
    ReportUtils.reportOrderFeedEvent('fw_invest_confirm', qv_order_type, values);
  },

  /** The copy has started, or failed. */
  created({ qv_order_id: order_id, qv_order_type: order_type }: BotId, failure?: unknown): void {
    const result = failure
      ? { result: 'failed', failed_reason: ErrorGenerate.formatterError(failure).code }
      : { result: 'success' };
    void ReportManager.report(AppReportEventName.copybot_create_result, { order_type, order_id, ...result });
  },
};
