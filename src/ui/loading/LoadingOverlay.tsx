import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { Spinner } from '@/ui/loading/Spinner';
import { Level, showLayer } from '../overlays/RootLayer';

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});

function Dimmed() {
  const theme = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: theme.themeShape.colors.backdrop }]}>
      <Spinner size="large" color={theme.zorvik} />
    </View>
  );
}

/** Dims the whole app and blocks touches while `visible` is true. */
export function LoadingOverlay({ visible }: { visible: boolean }) {
  useEffect(() => {
    if (!visible) return;
    const layer = showLayer(<Dimmed />, { level: Level.busy });
    return () => layer.destroy();
  }, [visible]);
  return null;
}

/** An overlay for a screen that dims itself while it works. The screen puts `render()` into its tree. */
export function useLoadingOverlay() {
  const [visible, setVisible] = useState(false);
  return useMemo(
    () => ({
      show: () => setVisible(true),
      dismiss: () => setVisible(false),
      render: () => <LoadingOverlay visible={visible} />,
    }),
    [visible],
  );
}
