import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { LiveData } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { listIds } from '@/ui/lists/testIds';
import { LoadingView } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginTop: 12, marginHorizontal: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    title: { flexShrink: 1, fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    place: { height: 144, alignItems: 'center', justifyContent: 'center' },
    text: { padding: 12, fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
  });

interface CardProps {
  title?: string;
  /** Beside the title. */
  end?: ReactNode;
  testID?: string;
  children: ReactNode;
}

export function OverviewCard({ title, end, testID, children }: CardProps) {
  const styles = useStyle(createStyles);
  return (
    <View testID={testID} style={styles.card}>
      {title !== undefined && (
        <View style={styles.head}>
          <Text style={styles.title}>{title}</Text>
          {end}
        </View>
      )}
      {children}
    </View>
  );
}

interface LoadedProps<T> {
  live: LiveData<T>;
  children: (data: T) => ReactNode;
}

/** What a service has told. Until then it says that it loads, or that it couldn't: a press tries again. */
export function Loaded<T>({ live: { data, failure, reload }, children }: LoadedProps<T>) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  if (data !== undefined) return children(data);
  if (!failure) return <LoadingView style={styles.place} />;
  return (
    <TouchableOpacity testID={listIds.retry} style={styles.place} onPress={reload}>
      <Text style={styles.text}>{$st('touch_reload')}</Text>
    </TouchableOpacity>
  );
}
