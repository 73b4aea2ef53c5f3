/*
 * Draws a row of text tabs from a list and leaves the choice to its owner. Which tab is active
 * comes in with the list, and a press just runs that tab's action, so the mark moves when the
 * owner renders again with another active tab.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';

/**
 * The line is placed absolutely, so it takes no room and the title doesn't move when its tab
 * becomes active.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 24 },
    tab: { height: 40, justifyContent: 'center' },
    title: { fontSize: 15, lineHeight: 21, color: theme.accentSub },
    active: { fontWeight: '700', color: theme.zorvik },
    line: {
      position: 'absolute',
      bottom: 2,
      width: 20,
      height: 3,
      borderRadius: 2,
      alignSelf: 'center',
      backgroundColor: theme.zorvik,
    },
  });

export interface AccountTab {
  /**
   * Also serves as the React key, so two tabs in one row need different titles.
   */
  title: string;
  active: boolean;
  action: () => void;
  testID?: string;
}

/** Tabs that choose between an email address and a phone number. */
export function AccountTypeTabs({ dataSource, style }: { dataSource: readonly AccountTab[]; style?: ViewStyle }) {
  const styles = useStyle(createStyles);
  return (
    <View role="tablist" style={[styles.row, style]}>
      {dataSource.map(({ title, active, action, testID }) => (
        <TouchableOpacity
          key={title}
          testID={testID}
          accessibilityRole="tab"
          accessibilityState={{ selected: active }}
          hitSlop={{ left: 12, right: 12 }}
          style={styles.tab}
          onPress={action}
        >
          <Text style={[styles.title, active && styles.active]}>{title}</Text>
          {active && <View style={styles.line} />}
        </TouchableOpacity>
      ))}
    </View>
  );
}
