/*
 * Lays out the content of a confirmation sheet: a highlighted amount with a caption above it, a
 * list of titled values below a line, and a closing note. Amounts and notes arrive as finished
 * texts and are shown unchanged, while the heading and the button labels are translated here. Both
 * decisions are passed on to the caller's callbacks.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { Text } from '@/ui/text/Text';

/**
 * One row of the breakdown. The title also serves as the row's React key, so it must be unique
 * within the list.
 */
export interface BotCloseConfirmItem {
  title: string;
  value: string;
  /** The value's colour. */
  valueStyle?: string;
}

/**
 * In a row, title and value may both shrink, so long texts wrap instead of pushing each other out.
 * The title takes at most 150 points.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { marginTop: 12, padding: 14, borderRadius: 12, backgroundColor: theme.c_F8F9FB_121317 },
    tips: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: theme.accentSub },
    amount: { marginTop: 2, fontSize: 26, lineHeight: 34, fontWeight: '600', textAlign: 'center', color: theme.accent },
    line: { height: StyleSheet.hairlineWidth, marginVertical: 12, backgroundColor: theme.secondarySub },
    rows: { gap: 8 },
    row: { flexDirection: 'row', justifyContent: 'space-between', gap: 50 },
    title: { flexShrink: 1, maxWidth: 150, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    value: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '700', textAlign: 'right', color: theme.accent },
    more: { marginTop: 16, marginHorizontal: 12, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  tips: string;
  amount: string;
  items: readonly BotCloseConfirmItem[];
  subTips: string;
  /**
   * Runs on the confirm button. The view itself closes no bot and keeps no state, so the work
   * belongs in this callback.
   */
  onConfirmPress: () => void;
  onCancelPress: () => void;
}

/** Before a copied bot is closed: what comes back, and how that is made up. */
export function BotCloseConfirmView({ tips, amount, items, subTips, onConfirmPress, onCancelPress }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A row without a colour of its own yields `false` in the style array, which React Native
  // ignores, so the theme's colour stays.
  return (
    <SheetContentWrap
      title={$st('copy_bot_close_confirm_title')}
      keyboardShouldPersistTaps="handled"
      content={
        <View>
          <View style={styles.box}>
            <Text style={styles.tips}>{tips}</Text>
            <Text style={styles.amount}>{amount}</Text>
            <View style={styles.line} />
            <View style={styles.rows}>
              {items.map(({ title, value, valueStyle: color }) => (
                <View key={title} style={styles.row}>
                  <Text style={styles.title}>{title}</Text>
                  <Text style={[styles.value, color !== undefined && { color }]}>{value}</Text>
                </View>
              ))}
            </View>
          </View>
          <Text style={styles.more}>{subTips}</Text>
        </View>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={onCancelPress}
      confirmButton={$st('trade_enter')}
      onConfirm={onConfirmPress}
    />
  );
}
