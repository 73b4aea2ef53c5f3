/*
 * Builds the browser switch from a pressable track and a SlidingPill as its thumb. The position
 * follows value alone: a press reports the opposite through onValueChange, and the thumb moves
 * once the parent passes that value back. Of the remaining props only accessibilityLabel and
 * testID are used, so colours such as trackColor have no effect here.
 */
import { StyleSheet, type SwitchProps } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { SlidingPill } from '../tabs/SlidingPill';

const WIDTH = 44;
const THUMB = 22;
/**
 * Gap around the thumb: the track is 22 + 2 * 2 = 26 high, and the thumb's left edge moves between
 * 2 when off and 44 - 22 - 2 = 20 when on.
 */
const EDGE = 2;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    track: { width: WIDTH, height: THUMB + 2 * EDGE, borderRadius: 13, backgroundColor: theme.secondary },
    on: { backgroundColor: theme.colorPrimary },
    disabled: { opacity: 0.4 },
    thumb: { top: EDGE, height: THUMB, borderRadius: 11, backgroundColor: '#FFFFFF', boxShadow: '0 1px 3px #00000033' },
  });

/**
 * A switch for the browser that looks like the one on phones. The runtime's own switch looks different there, and no
 * different when it is disabled.
 */
export function ZorvikSwitch({ value = false, onValueChange, disabled = false, style, ...props }: SwitchProps) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity
      accessibilityRole="switch"
      accessibilityLabel={props.accessibilityLabel}
      accessibilityState={{ checked: value, disabled: disabled === true }}
      disabled={disabled === true}
      hitSlop={10}
      testID={props.testID}
      style={[styles.track, value && styles.on, disabled && styles.disabled, style]}
      onPress={() => void onValueChange?.(!value)}
    >
      <SlidingPill slides left={value ? WIDTH - THUMB - EDGE : EDGE} width={THUMB} style={styles.thumb} />
    </TouchableOpacity>
  );
}
