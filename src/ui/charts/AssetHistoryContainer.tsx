import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { assetChange, type HistoryKind, useAssetHistory } from '@/core/balances/assetHistory';
import { useHistoryPeriod } from '@/core/balances/balanceSettings';
import { usePageFocused } from '@/core/PageFocusManager';
import { useTheme } from '@/core/theme/useTheme';
import { LineChart } from './LineChart';

const styles = StyleSheet.create({ loading: { justifyContent: 'center' } });

/** How the user's total has moved over the days that they chose: a small line without touch, as high as `style` says. */
export function AssetHistoryContainer({ style, kind }: { style: StyleProp<ViewStyle>; kind?: HistoryKind }) {
  const theme = useTheme();
  const points = useAssetHistory(useHistoryPeriod(), usePageFocused(), kind);
  if (!points) {
    return (
      <View style={[styles.loading, style]}>
        <ActivityIndicator size={20} color={theme.secondary} />
      </View>
    );
  }
  const { usd, percent } = assetChange(points);
  const color = !percent ? theme.accentSub : usd.lt(0) ? theme.decrease : theme.increase;
  return <LineChart points={points} color={color} style={style} />;
}
