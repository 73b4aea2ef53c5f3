/*
 * Shows the filter in force as the title above the list of bots, and opens `BotFilterSheet` on a
 * press. The title is derived from the shared filter and the selected pair, so a choice in the
 * sheet reaches it without a callback. `types` is only passed on, with the value it has at the
 * moment of the press.
 */
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useSelectExchangeSymbol } from '@/core/market/selectedPairs';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import { useBotFilterInfo } from '../filter';
import { existingBotsOf } from '../kinds';
import { botIds } from '../testIds';
import { OrderPairType } from '../vocabulary';
import { BotFilterSheet } from './BotFilterSheet';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    line: { minHeight: 44, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 4 },
    title: { fontSize: 15, fontWeight: '500', color: theme.accent },
  });

/** Title that names the list's filter, such as "My bots (All)". */
function useFilterTitle(): string {
  const $st = useStr();
  const { orderPairType, orderType } = useBotFilterInfo();
  const { baseDisplay, quote } = useSelectExchangeSymbol();
  // The sheet stores the types of one row, which share a name, so the first type is enough to find
  // it. A type without a known kind falls back to the general name.
  const kind = orderType === 'all' ? undefined : existingBotsOf(orderType[0] ?? '');
  const name = $st(kind?.name ?? 'my_bots');
  // This choice is neither all pairs nor the selected one, so there is nothing to put in
  // parentheses.
  if (orderPairType === OrderPairType.other) return name;
  const pairs = orderPairType === OrderPairType.all ? $st('trade_bot_grid_all') : `${baseDisplay}/${quote}`;
  return `${name} (${pairs})`;
}

export function BotListFilterHeader({ types }: { types: readonly string[] }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const sheet = useAppSheet();
  return (
    <TouchableOpacity
      testID={botIds.filter}
      accessibilityRole="button"
      style={styles.line}
      onPress={() => sheet.present(StackBottomSheetType.custom, <BotFilterSheet types={types} />, [689])}
    >
      <Text style={styles.title}>{useFilterTitle()}</Text>
      <Icon name="chevronDown" size={16} color={theme.accentSub} />
    </TouchableOpacity>
  );
}
