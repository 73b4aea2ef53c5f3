import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { type Desk, PeriodOptionList, sendChange } from '@/features/bots';
import { nextBuyText } from '@/lib/bot-trading/recurringBuy/nextBuy';
import { DCATradingUtils, transferToAipDuration } from '@/lib/bot-trading/recurringBuy/periods';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { now } from '@/lib/common/serverTime';
import { commonAlertShow } from '@/ui/sheets/commonAlertShow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { FactRows } from '../parts/FactRows';
import { LiveNote } from '../parts/LiveNote';
import { isPaused, type RecurringBuy, type SheetProps } from '../recurringBot';

const styles = StyleSheet.create({ period: { marginTop: 10 } });

/** Text that says when the bot would buy next with another period. */
function planWith(bot: RecurringBuy, period: number, $st: Desk['$st']): string {
  const interval = transferToAipDuration(period, $st);
  return isPaused(bot)
    ? $st('dca_order_invest_period_tip_when_paused', { interval })
    : $st('recurring_period_tip', { nextStr: nextBuyText(bot, now(), $st, period), interval });
}

/** Sheet that sets how often a running bot buys. */
export function PeriodSheet({ bot, coin, desk }: SheetProps) {
  const $st = useStr();
  const { api, sheet } = desk;
  const [period, setPeriod] = useState(coin.interval);
  const send = () => {
    const change = { qv_order_id: bot.id, base: coin.base, interval: period };
    sendChange(api.adjustEnhancedAipParams(change), 'enhance_aip_add_invest_success', desk);
  };
  const confirm = () =>
    commonAlertShow({
      title: $st('order_detail_update_regular_investment'),
      content: <LiveNote read={() => planWith(bot, period, $st)} />,
      cancelTitle: $st('trade_cancel'),
      confirmTitle: $st('button_save'),
      cancelAction: sheet.dismissAll,
      confirmActon: send,
    });
  return (
    <SheetContentWrap
      title={$st('order_detail_update_regular_investment')}
      content={
        <View>
          <PeriodOptionList
            label={$st('aipcard_frequency')}
            options={DCATradingUtils.getPeriodData($st)}
            value={period}
            onChange={setPeriod}
          />
          <FactRows
            style={styles.period}
            rows={[[$st('recurring_period_chosen'), DCATradingUtils.getPeriodStr($st, period) || UNKNOWN_FIGURE]]}
          />
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={sheet.dismissAll}
      confirmButton={$st('dw_attention_next')}
      onConfirm={confirm}
    />
  );
}
