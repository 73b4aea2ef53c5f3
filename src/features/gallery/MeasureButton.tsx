/*
 * Shows a button that runs a given measurement and puts the latest result with its unit beside it.
 * The measurement may answer at once or through a promise, since the press awaits it either way.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { Text } from '@/ui/text/Text';
import { galleryIds } from './testIds';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  figure: { fontSize: 15 },
});

/** A button that measures something and shows the result, for developers and benchmarks. */
export function MeasureButton({ unit, measure }: { unit: string; measure: () => number | Promise<number> }) {
  const theme = useTheme();
  // Undefined until a measurement has ended. The view compares with undefined, so a result of 0 is
  // shown too.
  const [figure, setFigure] = useState<number>();
  return (
    <View style={styles.row}>
      <PButton text="Measure" testID={galleryIds.measure} onPress={async () => setFigure(await measure())} />
      {figure !== undefined && (
        <Text style={[styles.figure, { color: theme.accent }]}>
          <Text testID={galleryIds.figure}>{figure}</Text> {unit}
        </Text>
      )}
    </View>
  );
}
