/*
 * Splits the result of a grid's coins into the part that still moves with the price and the part
 * that changes to the grid have made final. The open part is the unrealized profit less the
 * realized one, and it sets both the text and its colour. Grids that can be changed also get the
 * list of final profits and a link to the records of their changes. The others show the open part,
 * with a note on interest if they have a loan.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { canChange, gridFacts, hasLoan, type PairGrid, profitCoinOf } from '../pairGrid';
import { ChangeProfits } from '../records/ChangeProfits';
import { gridCardIds } from '../testIds';
import { SheetLink } from '../widgets/SheetLink';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { marginBottom: 12, fontSize: 14, lineHeight: 20, color: theme.accent },
    name: { color: theme.accentSub },
  });

/** Tells how much of the profit or loss of a grid's coins can still change with the price. */
export function UnrealizedSheet({ bot }: { bot: PairGrid }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const colorOf = useGainColor();
  const { unRealizedProfit } = useOrderProfit(bot).profit;
  const { id: orderId, orderType, base, baseDisplay, quote, isRunning } = bot;
  // Decides two things that must agree: whether realized profit is subtracted, and whether the
  // sheet lists where that profit came from.
  const isChangeable = canChange(bot);
  // In grids that can't be changed, `realizedProfit` means something else.
  const { realizedProfit = 0 } = isChangeable ? gridFacts(bot) : {};
  // An unknown profit stays undefined instead of counting as 0, which would turn a realized profit
  // of 8 into an open loss of 8. With 20 unrealized and 8 realized, 12 is open.
  const open = unRealizedProfit === undefined ? undefined : new SafeDecimal(unRealizedProfit).sub(realizedProfit);
  const text = amountText(open, profitCoinOf(bot), { sign: true });
  return (
    <SheetContentWrap
      title={$st('grid_pro_unrealized_profit_summation')}
      confirmButton={$st('trade_got_it')}
      onConfirm={sheet.dismissAll}
      content={
        <View>
          <Text style={styles.text}>{$st('grid_pro_unrealized_profit_des')}</Text>
          {hasLoan(bot) && <Text style={styles.text}>{$st('grid_unrealized_interest')}</Text>}
          <View testID={gridCardIds.openProfit}>
            <LeftRightTextRow
              leftText={$st(isRunning ? 'grid_pro_unrealized_profit_current' : 'grid_pro_unrealized_profit_history')}
              rightText={text}
              leftTextStyle={styles.name}
              rightTextStyle={{ color: colorOf(text) }}
            />
          </View>
          {isChangeable && (
            <>
              <ChangeProfits bot={bot} title="grid_pro_unrealized_profit_summation_detail" />
              <SheetLink
                text={$st('grid_position_change_record')}
                open={() => navigate('GridPositionChangeRecordPage', { orderId, orderType, base, baseDisplay, quote })}
              />
            </>
          )}
        </View>
      }
    />
  );
}
