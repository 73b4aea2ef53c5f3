/*
 * Provides a function that opens a sheet with rows of titles and values, a tip below them, and
 * buttons to confirm or cancel. Confirming runs the caller's `onConfirm`, while cancelling only
 * closes the sheet.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { marginTop: 14 },
    tips: { marginTop: 14, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/**
 * The title also serves as the React key of its row, so titles must differ within one list.
 */
interface Row {
  title: string;
  value: string;
}

function BotInvestAmountConfirmView({ items, tips }: { items: readonly Row[]; tips: string }) {
  const styles = useStyle(createStyles);
  return (
    <View>
      {items.map(({ title, value }) => (
        <LeftRightTextRow key={title} leftText={title} rightText={value} style={styles.row} />
      ))}
      <Text style={styles.tips}>{tips}</Text>
    </View>
  );
}

/** Lists what is about to be created and asks once more. Whoever creates it closes the sheet. */
export function useBotInvestAmountConfirmSheet(): (onConfirm: () => void, items: readonly Row[], tips: string) => void {
  const $st = useStr();
  const { open } = useSheetWithUI();
  // Keeps its identity while `$st` and `open` keep theirs, so callers can list it among the
  // dependencies of their own hooks.
  return useCallback(
    (onConfirm, items, tips) =>
      void open({
        title: $st('creating_confirmation'),
        // Shows the `items` and `tips` of the call that opened the sheet; a later change in the
        // form needs a new call.
        getContent: () => <BotInvestAmountConfirmView items={items} tips={tips} />,
        okText: $st('trade_enter'),
        cancelText: $st('trade_cancel'),
        onOk: onConfirm,
        onCancel: ({ onClose }) => onClose(),
      }),
    [$st, open],
  );
}
