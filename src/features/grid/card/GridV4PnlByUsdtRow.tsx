/*
 * Shows a spot grid's result in dollars as a row that opens an explanation when pressed. The order
 * from `useOrderProfit` goes into `useDollarResult`, whose profit and percentage are joined into
 * one text. That text also determines the colour, so number and colour can't disagree. Until there
 * is a result, the row stays in place with a placeholder.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, GAIN, percentText } from '@/lib/common/figures';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import type { SpotGrid } from '../spotGrid';
import { gridCardIds } from '../testIds';
import { useDollarResult } from '../useDollarResult';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 32,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      marginTop: 10,
      paddingHorizontal: 12,
      borderRadius: 8,
      backgroundColor: theme.c_F8F9FB_26282C,
    },
    title: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { fontSize: 12, lineHeight: 17, fontWeight: '500' },
  });

/**
 * Takes no bot, since the explanation is the same for each grid. Its two messages become
 * paragraphs through the blank line between them.
 */
function GridV4PnlByUsdtTipSheet() {
  const $st = useStr();
  const sheet = useAppSheet();
  return (
    <SheetContentWrap
      title={$st('grid_v4_pnl_by_u')}
      content={`${$st('grid_v4_pnl_by_u_des_1')}\n\n${$st('grid_v4_pnl_by_u_des_2')}`}
      confirmButton={$st('trade_got_it')}
      onConfirm={sheet.dismissAll}
    />
  );
}

/** Result of a grid in dollars. A press explains why it differs from the result in the grid's own coin. */
export function GridV4PnlByUsdtRow({ bot, visible }: { bot: SpotGrid; visible: boolean }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const colorOf = useGainColor();
  // The hook stands before `&&` on purpose: the other way round it would be skipped for hidden
  // cards, and React needs the same hooks in each render.
  const isActive = usePageFocused() && visible;
  // Asks for the order with `visible` alone. Page focus matters only for the dollar result below.
  const { order } = useOrderProfit(bot, visible);
  const dollars = useDollarResult(order, isActive);
  const text = dollars
    ? `${amountText(dollars.profit, 'USD', { ...GAIN, money: true })} (${percentText(dollars.percent, { sign: true })})`
    : UNKNOWN_FIGURE;
  return (
    <TouchableOpacity
      testID={gridCardIds.dollars}
      accessibilityRole="button"
      style={styles.row}
      onPress={() => sheet.present(StackBottomSheetType.custom, <GridV4PnlByUsdtTipSheet />)}
    >
      <IconCoinMarket target="USD" size={14} />
      <Text style={styles.title}>{$st('gird_pnl_by_USDT')}</Text>
      <Text style={[styles.value, { color: colorOf(text) }]}>{text}</Text>
    </TouchableOpacity>
  );
}
