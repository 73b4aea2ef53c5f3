import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { assetChange, type HistoryKind, useAssetHistory } from '@/core/balances/assetHistory';
import { useHistoryPeriod } from '@/core/balances/balanceSettings';
import { usePageFocused } from '@/core/PageFocusManager';
import { useTheme } from '@/core/theme/useTheme';
import { usePatience } from '@/core/usePatience';
import { Spinner } from '@/ui/loading/Spinner';
import { LineChart } from './LineChart';

const styles = StyleSheet.create({ loading: { justifyContent: 'center' } });

/** It is asked for on and on. After a while the place stays empty: the amounts beside it say all that people need. */
function Pending() {
  const theme = useTheme();
  const { isOver } = usePatience();
  return isOver ? null : <Spinner size={20} color={theme.secondary} />;
}

/** How the user's total has moved over the days that they chose: a small line without touch, as high as `style` says. */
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
