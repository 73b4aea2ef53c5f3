/*
 * Lays out the frame that the coin choosers share: a header, a body that takes the free height,
 * and a button at the foot. The pages hand in their own header and list and keep the choice
 * themselves; the frame shows just its size.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { rebalanceIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg },
    body: { flex: 1 },
    foot: { paddingHorizontal: 24, paddingTop: 12 },
  });

interface Props {
  header: ReactNode;
  children: ReactNode;
  /** Number of chosen coins, shown on the button at the foot of the page. */
  count?: number;
  /**
   * Without it there is no foot at all, which suits a page where one press on a coin finishes the
   * choice.
   */
  onConfirm?: () => void;
}

/** A page on which coins are chosen. */
export function ChooserPage({ header, children, count = 0, onConfirm }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The top inset pads the page and the bottom one the foot, with 16 added: an inset of 34 gives
  // 50.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top }]}>
      {header}
      <View style={styles.body}>{children}</View>
      {onConfirm && (
        <View style={[styles.foot, { paddingBottom: bottom + 16 }]}>
          <PButton
            type="primary"
            block
            testID={rebalanceIds.chosen}
            text={$st('sr_confirm_coins', { count })}
            onPress={onConfirm}
          />
        </View>
      )}
    </View>
  );
}
