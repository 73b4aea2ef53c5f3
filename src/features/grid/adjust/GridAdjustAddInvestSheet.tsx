/*
 * Shows how much must be added before the new prices can be used, next to the balance that is
 * available. The addition is the minimum investment less the present one, rounded up. If the
 * balance covers it, confirming raises the investment and hands the change to presentAdjustment.
 * If not, the sheet merely informs, and its button closes all sheets.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import { useTheme } from '@/core/theme/useTheme';
import type { GridUserParams } from '@/lib/bot-trading/grid/GridClassicProcessor';
import { amountText } from '@/lib/common/figures';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Notes } from '@/ui/text/Notes';
import type { AdjustedGrid } from './adjustOperation';
import { presentAdjustment } from './GridAdjustAdviseSheet';
import { adjustIds } from './testIds';

const styles = StyleSheet.create({ rows: { marginTop: 6 }, note: { marginTop: 14 } });

interface Props extends AdjustedGrid {
  /**
   * The addition is minInvest less invest, so the sheet makes sense only for parameters whose
   * minimum lies above the investment.
   */
  requestParams: GridUserParams;
}

/** Asks for more money, because the new prices need more than the grid holds. */
export function GridAdjustAddInvestSheet({ requestParams, bot, desk }: Props) {
  const theme = useTheme();
  const $st = useStr();
  const { minInvest, invest, quoteAvailable, symbol, earnCoinDisplay: coin } = requestParams;
  // Rounds up, since an amount rounded down could end just below the minimum. With two decimals, a
  // minimum of 120.301 and an investment of 100 give an addition of 20.31 and a new investment of
  // 120.31.
  const wholeSteps = (amount: SafeDecimal) => NumberCommonUtils.toFix(amount, symbol.precision, SafeDecimal.ROUND_CEIL);
  const addition = wholeSteps(new SafeDecimal(minInvest).sub(invest));
  // A balance that exactly equals the addition is enough. The result picks the buttons, the note
  // and the colour of the balance.
  const isEnough = new SafeDecimal(quoteAvailable).gte(addition);
  // The addition is a text, so the dependencies compare by value. As a decimal object it would be
  // new on every render and the reports would be sent each time. They do go out again if the
  // amount or the answer about the balance changes.
  useEffect(() => {
    const channels = [DATA_REPORT_CHANNEL.enumMixpanel];
    void ReportManager.report('grid_add_investmment_enter', channels);
    const facts = { enough_balance: isEnough ? 1 : 0, add_investment: addition };
    void ReportManager.report('grid_adjust_add_investment', facts, channels);
  }, [isEnough, addition]);

  const add = () => {
    // Puts the investment at the rounded minimum in a copy, so the parameters given to the sheet
    // stay as they were. The addition travels separately as addQuoteAmount, by which the later
    // steps can tell that money is being added.
    const params = { ...requestParams, invest: wholeSteps(new SafeDecimal(minInvest)) };
    presentAdjustment({ params, addQuoteAmount: addition }, { bot, desk });
  };
  // With too little money there is nothing to confirm, so the single button only dismisses and no
  // cancel button is given.
  const buttons = isEnough
    ? {
        cancelButton: $st('trade_cancel'),
        confirmButton: $st('grid_adjust_params_add_position_confirm'),
        onConfirm: add,
      }
    : { confirmButton: $st('button_ok'), onConfirm: desk.sheet.dismissAll };
  return (
    <SheetContentWrap
      title={$st('grid_adjust_params_add_position_action')}
      content={
        <View testID={adjustIds.addition} style={styles.rows}>
          <LeftRightTextRow
            leftText={$st('grid_adjust_params_add_position_needed')}
            rightText={amountText(addition, coin, { rounding: SafeDecimal.ROUND_CEIL })}
          />
          <LeftRightTextRow
            leftText={$st('grid_adjust_available')}
            rightText={amountText(quoteAvailable, coin)}
            rightTextStyle={!isEnough && { color: theme.errorText }}
          />
          <View style={styles.note}>
            <Notes
              lines={[
                isEnough
                  ? $st('grid_adjust_params_add_position_action_des')
                  : $st('grid_adjust_params_add_position_needed_des', { amount: amountText(addition, coin) }),
              ]}
            />
          </View>
        </View>
      }
      {...buttons}
      onCancel={desk.sheet.dismissAll}
    />
  );
}
