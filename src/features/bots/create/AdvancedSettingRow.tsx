/*
 * Draws the heading that folds a form's advanced settings, and can remember the choice in storage.
 * The parent owns the open state: the row reports each change through `onIsAdvancedChanged` and
 * draws whatever `isAdvanced` it gets back. When it first shows, the stored choice is reported the
 * same way, unless a press came first.
 */
import { type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { useVariable } from '@/ui/useVariable';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 36, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
    fold: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: 8 },
    title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    toggle: { flexDirection: 'row', alignItems: 'center', gap: 2 },
    toggleText: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

interface Props {
  /** Key under which storage remembers whether the settings are open. Without it, they start folded each time. */
  localStorageKey?: string;
  isAdvanced: boolean;
  onIsAdvancedChanged: (isAdvanced: boolean) => void;
  /**
   * Applies to the title's text, not to the row.
   */
  style?: StyleProp<TextStyle>;
  /** Content at the end of the row. */
  helper?: ReactNode;
  testID?: string;
}

/** Row that shows or hides the advanced settings of a form. */
export function AdvancedSettingRow({ localStorageKey, isAdvanced, onIsAdvancedChanged, ...props }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Set by the first press and read through `.current` when storage answers, so that the callback
  // sees the present value and not the one from its own render.
  const [isTouched, setTouched] = useVariable(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what is stored counts once, when the row first shows
  useEffect(() => {
    if (!localStorageKey) return;
    const reading = LocalStorageManager.get(localStorageKey).subscribe((stored) => {
      // A missing or unknown entry reports `false`, which also folds settings that the parent had
      // opened at the start.
      if (!isTouched.current) onIsAdvancedChanged(stored === 'true');
    });
    // Stops a late answer from reaching the parent after the row is gone or its key has changed.
    return () => reading.unsubscribe();
  }, [localStorageKey]);
  const toggle = () => {
    setTouched(true);
    onIsAdvancedChanged(!isAdvanced);
    // Writes the same new value that the parent was just told, as "true" or "false", which is the
    // form the reading above compares with. The press doesn't wait for the write.
    if (localStorageKey) void LocalStorageManager.set(localStorageKey, String(!isAdvanced));
  };
  return (
    <View style={styles.row}>
      <TouchableOpacity testID={props.testID} aria-expanded={isAdvanced} style={styles.fold} onPress={toggle}>
        <Text style={[styles.title, props.style]}>{$st('fas_advanced_setting')}</Text>
        <View style={styles.toggle}>
          <Text style={styles.toggleText}>{$st(isAdvanced ? 'list_hidden' : 'list_unfold')}</Text>
          <Icon name={isAdvanced ? 'chevronUp' : 'chevronDown'} size={14} color={theme.accentSub} />
        </View>
      </TouchableOpacity>
      {props.helper}
    </View>
  );
}
