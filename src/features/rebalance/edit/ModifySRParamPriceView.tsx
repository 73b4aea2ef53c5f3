/*
 * Draws a sheet in which a stop of a running bot is typed as a percent and sent as a fraction. The
 * bot's saved fraction gives the field its first text, and the live profit feeds the check, the
 * hint and the row below the field. Only the typed text is state; the error and the hint are
 * worked out again on each render, so a new profit can block or free the save button without any
 * typing. Saving hands the call to sendChange, together with the function that words a failure.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type Desk, sendChange } from '@/features/bots';
import { stopPercentError } from '@/lib/bot-trading/rebalance/runningBot';
import { percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { MartingaleParamPriceType } from '@/lib/trade/vocabulary';
import { TradeField } from '@/ui/inputs/TradeField';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';
import { percentOf } from '../coins/portfolioChanges';
import type { Rebalance } from '../rebalanceBot';
import { changeFailureText } from './changeFailureText';
import { rebalanceEditIds } from './testIds';

/**
 * Extract takes these names from the wider union, so this type can't hold a name that the union
 * lacks.
 */
export type StopType = Extract<MartingaleParamPriceType, 'takeProfitPercentage' | 'stopLossPercentage'>;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    field: { marginTop: 12, marginBottom: 8 },
    percent: { paddingRight: 14, fontSize: 14, fontWeight: '500', color: theme.accent },
    name: { fontSize: 13, color: theme.accentSub },
    value: { fontSize: 13 },
    tip: { marginTop: 8, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  bot: Rebalance;
  type: StopType;
  desk: Desk;
}

/**
 * Lets the user set the take-profit or stop-loss of a running portfolio, in percent. A value on the wrong side of the
 * current profit would stop the bot at once, so the typed value is checked again with each new profit.
 */
export function ModifySRParamPriceView({ bot, type, desk }: Props) {
  const styles = useStyle(createStyles);
  const { $st, api, sheet } = desk;
  const { stopProfitPercent, stopLossPercent } = bot.exchangeSROrder;
  const isProfit = type === 'takeProfitPercentage';
  const saved = isProfit ? stopProfitPercent : stopLossPercent;
  // Read once, when the sheet is first drawn: a stop that is saved elsewhere later doesn't replace
  // what is being typed. Without a saved stop the field begins empty.
  const [text, setText] = useState(saved === undefined ? '' : percentOf(saved));
  const profit = useOrderProfit(bot).profit.totalProfitPercent;
  // Undefined when the text may be sent, otherwise the arguments for $st. A stop-loss of -5.5 is
  // wrong at a profit of -7, since the bot is already below it, and right at -3.
  const wrong = stopPercentError(type, text, profit);
  const hint = () => {
    if (profit === undefined) return undefined;
    // The take-profit field accepts no minus sign, so at a loss of 3 percent the hint names 0 as
    // the bound, not -3.
    if (isProfit) return $st('sr_take_profit_hint', { percent: percentText(Math.max(0, profit), { places: 1 }) });
    return $st('sr_stop_loss_hint', { percent: percentText(profit, { places: 1 }) });
  };
  const send = () => {
    // An empty field sends null, which takes the stop away. Other text goes from percent to
    // fraction in decimal arithmetic: '-5.5' becomes '-0.055'.
    const fraction = text === '' ? null : new SafeDecimal(text).div(100).toString();
    // The request has just the key of the stop that was edited and doesn't mention the other one.
    const stops = isProfit ? { profit_stop_percentage: fraction } : { loss_stop_percentage: fraction };
    const change = api.modifySRPriceInfo(stops, bot.id);
    sendChange(change, 'trade_changed_success', desk, { textOf: changeFailureText });
  };
  return (
    <SheetContentWrap
      title={$st(isProfit ? 'martingale_take_profit_percentage' : 'martingale_stop_loss_percentage')}
      keyboardShouldPersistTaps="handled"
      content={
        <View>
          <TradeField
            testID={rebalanceEditIds.stop}
            style={styles.field}
            label={$st('grid_total_profit_pro')}
            value={text}
            precision={1}
            supportNegative={!isProfit}
            error={wrong && $st(...wrong)}
            hint={hint()}
            renderSuffixView={() => <Text style={styles.percent}>%</Text>}
            onTextChanged={setText}
          />
          <View testID={rebalanceEditIds.profit}>
            <LeftRightTextRow
              leftText={$st('sr_stop_profit_now')}
              rightText={profit === undefined ? UNKNOWN_FIGURE : percentText(profit)}
              leftTextStyle={styles.name}
              rightTextStyle={styles.value}
            />
          </View>
          <Text style={styles.tip}>{$st('sr_take_profit_percentage_tip')}</Text>
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={sheet.dismissAll}
      confirmButton={$st('button_save')}
      confirmDisabled={profit === undefined || wrong !== undefined}
      onConfirm={send}
    />
  );
}
