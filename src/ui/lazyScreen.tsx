import { type ComponentType, lazy, type ReactElement, Suspense } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/theme/useTheme';
import { loadCommonScript } from '@/platform/commonScript';

const styles = StyleSheet.create({ waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' } });

function Waiting() {
  const theme = useTheme();
  return (
    <View style={[styles.waiting, { backgroundColor: theme.bg }]}>
      <ActivityIndicator color={theme.zorvik} />
    </View>
  );
}

/** A screen whose code is loaded when it is first opened. All screens are registered this way: the start stays small. */
export const lazyScreen = <P extends object>(load: () => Promise<{ default: ComponentType<P> }>): ComponentType<P> =>
  lazy(() => loadCommonScript().then(load));

/** What the navigators put around each screen: it shows while the screen's code is on its way. */
export const screenLayout = ({ children }: { children: ReactElement }) => (
  <Suspense fallback={<Waiting />}>{children}</Suspense>
);
