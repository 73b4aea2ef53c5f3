/*
 * Draws a settings line in one of two forms, told apart by `useSwitch`. `SwitchRow` is a plain
 * view in which the switch takes the press, while `JumpRow` is a touchable as a whole and ends in
 * an arrow. Both leave the icon, the texts and the tag to `Content` and pass their right end to it
 * as children.
 */
import type { ReactElement, ReactNode } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { ZorvikSwitch } from '../choices/ZorvikSwitch';
import { Picture, type PictureSource } from '../icons/Icon';
import { Text } from '../text/Text';

/**
 * The negative margin of `switch` takes 10 points off the height that the switch claims in the
 * line, so that it stretches the row less. The scale changes only the drawing, since a transform
 * has no effect on layout.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 17.5, paddingHorizontal: 30 },
    texts: { flex: 1, minWidth: 0, marginRight: 12 },
    withIcon: { marginLeft: 16 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    text: { flexShrink: 1, fontSize: 15, lineHeight: 21 },
    desc: { marginTop: 2, fontSize: 11, lineHeight: 15, color: theme.accentSub },
    switch: { marginVertical: -5, transform: [{ scale: 0.9 }] },
  });

interface CommonProps {
  icon?: PictureSource;
  text: string;
  /** Label right behind the text. */
  tag?: ReactElement;
  /**
   * An empty string still draws a text with its top margin. Leave it `undefined` to have no second
   * line.
   */
  desc?: string;
  /**
   * `rightImage` styles the arrow of a jump row. A row with a switch has no use for it.
   */
  contentStyle?: {
    leftImage?: StyleProp<ImageStyle>;
    text?: StyleProp<TextStyle>;
    rightImage?: StyleProp<ImageStyle>;
  };
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

interface JumpProps extends CommonProps {
  /**
   * May be left out, so a row that doesn't mention a switch is a jump row. The literal types
   * `false` and `true` let TypeScript tell which `onPress` belongs to which form.
   */
  useSwitch?: false;
  onPress?: () => void;
  disable?: boolean;
}

interface SwitchProps extends CommonProps {
  useSwitch: true;
  switchValue: boolean;
  /**
   * Receives the value that the switch reports. The row holds no state, so the caller has to store
   * it and hand it back as `switchValue`.
   */
  onPress: (value: boolean) => void;
}

interface ContentProps extends CommonProps {
  color: string;
  /**
   * Without a number the description isn't cut. Jump rows pass 2, and rows with a switch pass
   * nothing.
   */
  descLines?: number;
  children: ReactNode;
}

/**
 * Returns a fragment, so the icon, the texts and the children become direct children of the
 * caller's row and share its flex layout. A wrapper around them would need the row direction
 * itself.
 */
function Content({ icon, text, tag, desc, contentStyle, color, descLines, children }: ContentProps) {
  const styles = useStyle(createStyles);
  return (
    <>
      {icon && <Picture source={icon} size={22} color={color} style={contentStyle?.leftImage} />}
      <View style={[styles.texts, icon !== undefined && styles.withIcon]}>
        <View style={styles.line}>
          <Text style={[styles.text, { color }, contentStyle?.text]}>{text}</Text>
          {tag}
        </View>
        {desc !== undefined && (
          <Text style={styles.desc} numberOfLines={descLines}>
            {desc}
          </Text>
        )}
      </View>
      {children}
    </>
  );
}

/**
 * The test ID goes to the switch and not to the line, because the switch is what a test has to
 * press. It also gets the text as its label, as the visible text is a separate element.
 */
function SwitchRow(props: SwitchProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View style={[styles.row, props.style]}>
      <Content {...props} color={theme.colorTextAccent}>
        <ZorvikSwitch
          accessibilityLabel={props.text}
          testID={props.testID}
          value={props.switchValue}
          onValueChange={props.onPress}
          style={styles.switch}
        />
      </Content>
    </View>
  );
}

/**
 * Disabling greys the icon and the text but leaves the description as it is. A colour in
 * `contentStyle.text` comes later in the array and would hide the grey.
 */
function JumpRow({ disable = false, onPress, ...props }: JumpProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const { rightImage } = props.contentStyle ?? {};
  return (
    <TouchableOpacity disabled={disable} testID={props.testID} style={[styles.row, props.style]} onPress={onPress}>
      <Content {...props} color={disable ? theme.secondary : theme.colorTextAccent} descLines={2}>
        <Picture source="chevronRight" size={20} color={theme.secondary} style={rightImage} />
      </Content>
    </TouchableOpacity>
  );
}

/** A line of a settings page. It either opens something or has a switch. */
export function SettingItemRow(props: JumpProps | SwitchProps) {
  // These are two component types, so changing `useSwitch` on a mounted row unmounts one and
  // mounts the other.
  return props.useSwitch ? <SwitchRow {...props} /> : <JumpRow {...props} />;
}
