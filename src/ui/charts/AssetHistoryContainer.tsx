import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { assetChange, type HistoryKind, useAssetHistory } from '@/core/balances/assetHistory';
import { useHistoryPeriod } from '@/core/balances/balanceSettings';
import { usePageFocused } from '@/core/PageFocusManager';
import { useTheme } from '@/core/theme/useTheme';
import { usePatience } from '@/core/usePatience';
import { Spinner } from '@/ui/loading/Spinner';
import { LineChart } from './LineChart';

const styles = StyleSheet.create({ loading: { justifyContent: 'center' } });

/**
 * Spinner while the history is asked for, again and again. After a while the place stays empty: the amounts beside it
 * say enough.
 */
function Pending() {
  const theme = useTheme();
  const { isOver } = usePatience();
  return isOver ? null : <Spinner size={20} color={theme.secondary} />;
}

/**
 * Small chart of the user's total over the days that they chose. It ignores touches, and is as high as `style` says.
 */
export function AssetHistoryContainer({ style, kind }: { style: StyleProp<ViewStyle>; kind?: HistoryKind }) {
  const theme = useTheme();
  const points = useAssetHistory(useHistoryPeriod(), usePageFocused(), kind);
  if (!points) {
    return (
      <View style={[styles.loading, style]}>
        <Pending />
      </View>
    );
  }
  const { usd, percent } = assetChange(points);
  const color = !percent ? theme.accentSub : usd.lt(0) ? theme.decrease : theme.increase;
  return <LineChart points={points} color={color} style={style} />;
}
