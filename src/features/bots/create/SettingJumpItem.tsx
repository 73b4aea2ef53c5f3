/*
 * Renders one row of a form with an icon, a title, an optional help button and the current value.
 * The row has two separate touch targets: the info icon explains the setting in an alert, and the
 * part with the value calls `onPress`. The component keeps no setting itself, so the caller has to
 * pass the new `value` after a change.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SingleAlert } from '@/ui/alerts/SingleAlert';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';

/**
 * `row` styles both the whole line and, with `flex: 1` added, the touchable inside it, so a change
 * to its height or gap affects both.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 8 },
    title: { fontSize: 13, lineHeight: 18, color: theme.accent },
    value: {
      flex: 1,
      fontSize: 13,
      lineHeight: 18,
      fontWeight: '700',
      textAlign: 'right',
      color: theme.accent,
    },
  });

interface Props {
  testID?: string;
  icon: IconName;
  title: string;
  value: string;
  /** Explanation of the setting. */
  tip?: string;
  /**
   * Called from the part with the value and the chevron only; the icon and the title don't react
   * to a press.
   */
  onPress: () => void;
}

/** A setting that has a page or a sheet of its own. */
export function SettingJumpItem({ testID, icon, title, value, tip, onPress }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The fallback for `tip` only satisfies the type, since the button that calls this is rendered
  // only where there is a tip.
  const explain = () => SingleAlert({ title, content: tip ?? '', enterText: $st('trade_got_it') }).subscribe();
  return (
    <View style={styles.row}>
      <Icon name={icon} size={16} color={theme.accent} />
      <Text style={styles.title}>{title}</Text>
      {tip && (
        <TouchableOpacity accessibilityLabel={$st('show_help')} hitSlop={12} onPress={explain}>
          <Icon name="info" size={15} color={theme.accentSub} />
        </TouchableOpacity>
      )}
      <TouchableOpacity
        testID={testID}
        accessibilityLabel={`${title}: ${value}`}
        style={[styles.row, { flex: 1 }]}
        onPress={onPress}
      >
        <Text numberOfLines={1} style={styles.value}>
          {value}
        </Text>
        <Icon name="chevronRight" size={16} color={theme.accentSub} />
      </TouchableOpacity>
    </View>
  );
}
