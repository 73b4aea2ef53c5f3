import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';

const styles = StyleSheet.create({
  box: { marginHorizontal: 12, overflow: 'hidden' },
  // Some phones only draw dashes for a border on all sides. The box around this view shows nothing but its upper edge.
  dashes: { height: 20, borderStyle: 'dashed', borderRadius: 0.1 },
});

interface Props {
  color?: string;
  /** Colour between the dashes. */
  backgroundColor?: string;
  lineWidth?: number;
  style?: StyleProp<ViewStyle>;
}

/** A dashed line across the page. */
export function DashLine({ color, backgroundColor, lineWidth = 1, style }: Props) {
  const theme = useTheme();
  return (
    <View style={[styles.box, { height: lineWidth, backgroundColor }, style]}>
      <View
        style={[
          styles.dashes,
          { borderWidth: lineWidth, marginHorizontal: -lineWidth, borderColor: color ?? theme.secondarySub },
        ]}
      />
    </View>
  );
}
