/*
 * Shows the wallet's total under its label, in a font size that depends on the measured width of
 * the column. Layout reports the width, `fittingSize` turns it into a size, and `TotalFigure`
 * draws the total or hides it.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { useComponentSize } from '@/ui/layout/useComponentSize';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { TotalFigure } from '@/ui/text/TotalFigure';
import { walletIds } from '../testIds';

const LARGEST = 32;
const SMALLEST = 12;
/**
 * The row's height is fixed, so a change of font size doesn't move what stands below.
 */
const HEIGHT = 44;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    column: { flex: 1, minWidth: 0 },
    label: { height: 20, fontSize: 12, lineHeight: 20, color: theme.accentSub },
    row: { height: HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 2, ...ownSize },
  });

/** Font size at which a total fills its column. */
export function fittingSize(total: string, width: number): number {
  const figure = NumberCommonUtils.toFix(total, 2);
  // Leaves out the point and two decimals, then allows one more character for every three whole
  // digits. "56789.12" has 8 characters and 1 group, so a width of 220 gives 220 / 9 * 1.2, about
  // 29.3.
  const groups = Math.floor((figure.length - 3) / 3);
  return Math.min(Math.max((width / (figure.length + groups)) * 1.2, SMALLEST), LARGEST);
}

interface Props {
  total: string | undefined;
  isShown: boolean;
}

export function TotalBalance({ total, isShown }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [{ width }, onLayout] = useComponentSize();
  // With no total, or a width of 0, there is nothing to fit, and the largest size is used.
  const fontSize = total && width > 0 ? fittingSize(total, width) : LARGEST;
  return (
    <View style={styles.column} onLayout={onLayout}>
      <Text style={styles.label}>{$st('chart_marker_balance')}</Text>
      <View style={styles.row} testID={walletIds.total}>
        <TotalFigure total={total} isShown={isShown} fontSize={fontSize} />
      </View>
    </View>
  );
}
