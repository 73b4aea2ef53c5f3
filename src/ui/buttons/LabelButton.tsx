import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Spinner } from '@/ui/loading/Spinner';
import { useDesignUnits } from '../layout/UiUtils';
import { WeightText } from '../text/WeightText';
import { TouchableOpacity } from './TouchableOpacity';

export const PButtonType = {
  primary: 'primary',
  default: 'default',
  cancelV2: 'cancelV2',
  close: 'close',
} as const;
export type PButtonType = (typeof PButtonType)[keyof typeof PButtonType];

/** Smallest height that a finger hits easily. */
const LEAST_HEIGHT = 44;
const SMALL_HEIGHT = 36;

interface Look {
  backgroundColor: string;
  color: string;
}

const looks = (theme: Theme): Record<Exclude<PButtonType, 'close'>, Look> => ({
  primary: { backgroundColor: theme.colorPrimary, color: '#FFFFFF' },
  default: { backgroundColor: theme.c_F8F9FB_26282C, color: theme.colorPrimary },
  cancelV2: { backgroundColor: theme.c_FFF1EA_26282C, color: theme.c_FF7028_FFFFFF },
});

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    button: {
      width: 153,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 5,
      paddingHorizontal: 12,
    },
    block: { width: '100%' },
    small: { width: 'auto', paddingHorizontal: 16 },
    label: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '500', textAlign: 'center' },
    smallLabel: { fontSize: 14, lineHeight: 20 },
    shadow: {
      shadowColor: theme.colorPrimary,
      shadowOffset: { width: 0, height: 3 },
      shadowOpacity: 0.3,
      shadowRadius: 6,
      elevation: 4,
    },
    flat: { shadowOpacity: 0, elevation: 0 },
  });

export interface LabelButtonProps {
  text?: string;
  type?: PButtonType;
  onPress?: () => void;
  disabled?: boolean;
  /** Looks disabled, but still reports presses, so that the screen can say what is missing. */
  fakeDisable?: boolean;
  loading?: boolean;
  /** Makes the button as wide as its parent. */
  block?: boolean;
  /** Makes the button small, for a place beside a text in a row or a card. */
  small?: boolean;
  shadow?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Draws something beside the label, in the label's colour. */
  renderSide?: (side: 'left' | 'right', color: string) => ReactNode;
  loadingColor?: string;
  disabledColor?: string;
  disabledTextColor?: string;
  testID?: string;
  accessibilityLabel?: string;
}

/**
 * The app's button, without pictures. Screens of the start use it, so that the drawings of all icons don't load with
 * them.
 */
export function LabelButton({
  type = 'default',
  disabled = false,
  fakeDisable = false,
  loading = false,
  onPress,
  renderSide,
  ...props
}: LabelButtonProps) {
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const table = useStyle(looks);
  const isDim = disabled || fakeDisable;
  // A loading button without `onPress` has nothing to do yet, so it can't be pressed.
  const isDeaf = disabled || (loading && !onPress);
  const look = table[type === 'close' ? 'default' : type] ?? table.default;
  const dim = isDim && { backgroundColor: props.disabledColor ?? theme.c_F2F4F7_26282C };
  const dimText = isDim && { color: props.disabledTextColor ?? theme.secondary };
  const usualHeight = useDesignUnits()(46);
  const minHeight = props.small ? SMALL_HEIGHT : Math.max(usualHeight, LEAST_HEIGHT);
  // A button without a given height grows with its label.
  const grows = StyleSheet.flatten(props.style)?.height === undefined;
  const label = StyleSheet.flatten<StyleProp<TextStyle>>([
    styles.label,
    props.small && styles.smallLabel,
    { color: look.color },
    props.textStyle,
    dimText,
  ]);
  const color = String(label?.color);
  return (
    <TouchableOpacity
      accessibilityLabel={props.accessibilityLabel}
      accessibilityState={{ disabled: isDeaf, busy: loading }}
      testID={props.testID}
      disabled={isDeaf}
      // The event isn't passed on: a caller could take it for an argument.
      onPress={onPress && (() => onPress())}
      hitSlop={props.small ? (LEAST_HEIGHT - SMALL_HEIGHT) / 2 : undefined}
      style={[
        styles.button,
        { borderRadius: minHeight / 2, backgroundColor: look.backgroundColor },
        grows && { minHeight, paddingVertical: 6 },
        props.small && styles.small,
        props.block && styles.block,
        type === 'primary' && styles.shadow,
        props.style,
        !props.shadow && styles.flat,
        dim,
      ]}
    >
      {renderSide?.('left', color)}
      <WeightText style={label} numberOfLines={grows ? undefined : 1}>
        {props.text}
      </WeightText>
      {renderSide?.('right', color)}
      {loading && <Spinner size={14} color={props.loadingColor ?? color} />}
    </TouchableOpacity>
  );
}
