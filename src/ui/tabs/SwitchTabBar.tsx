/*
 * Draws switches with two or three sides over a `SlidingPill` that marks the current one. The
 * chosen side belongs to the caller: a press only reports a side through `onSelected`, and the
 * pill and the titles follow once `value` changes. The pill is placed in points, so each bar
 * measures itself and draws the pill only when its width is above 0. Since the pill mounts at its
 * final place, it doesn't slide in at first.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { useComponentSize } from '../layout/useComponentSize';
import { Text } from '../text/Text';
import { SlidingPill } from './SlidingPill';

export enum SwitchTabItem {
  left = 0,
  right = 1,
}

/**
 * The numbers are also positions: `SwitchTabBar3` multiplies them by a third of its width and
 * matches them to the order of its titles. They have to stay 0, 1 and 2 from left to right.
 */
export enum SwitchTabType {
  left = 0,
  center = 1,
  right = 2,
}

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { flexDirection: 'row', overflow: 'hidden' },
    two: { backgroundColor: theme.isLight ? theme.divider : theme.bgSub },
    three: { backgroundColor: theme.c_F2F4F7_121317 },
    pill: { backgroundColor: theme.c_FFFFFF_4 },
    part: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 6 },
    title: { fontSize: 14 },
    bold: { fontWeight: '700' },
    dot: {
      position: 'absolute',
      top: -3,
      right: -16,
      width: 8,
      height: 8,
      borderRadius: 4,
      backgroundColor: theme.red,
    },
  });

interface PartProps {
  /**
   * A string is drawn with `titleStyle` and, if wanted, the dot. Other nodes are drawn as they are
   * and get neither, so the caller has to style them.
   */
  title: ReactNode;
  selected: boolean;
  hasDot?: boolean;
  titleStyle: StyleProp<TextStyle>;
  onPress: () => void;
}

function Part({ title, selected, hasDot = false, titleStyle, onPress }: PartProps) {
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity accessibilityRole="tab" aria-selected={selected} style={styles.part} onPress={onPress}>
      {typeof title === 'string' ? (
        <View>
          <Text numberOfLines={1} style={[styles.title, titleStyle]}>
            {title}
          </Text>
          {hasDot && <View style={styles.dot} />}
        </View>
      ) : (
        title
      )}
    </TouchableOpacity>
  );
}

interface Shared {
  useAnim?: boolean;
  height?: number;
  borderRadius?: number;
  titleColor?: string;
  selectedTitleColor?: string;
  titleStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
}

interface SwitchTabBarProps extends Shared {
  leftTitle: ReactNode;
  rightTitle: ReactNode;
  value?: SwitchTabItem;
  onSelected: (position: SwitchTabItem) => void;
  /** Whether a press anywhere switches to the other side. Otherwise a press chooses the side that it hits. */
  pressToSwitch?: boolean;
  selectBorderRadius?: number;
  buttonMarginParam?: number;
  focusedBgStyle?: StyleProp<ViewStyle>;
  /** Marks the right title with a dot, as new. */
  rightNew?: boolean;
}

/** A switch between two ways of doing the same thing, such as buying and selling. */
export function SwitchTabBar(props: SwitchTabBarProps) {
  const {
    leftTitle,
    rightTitle,
    value = SwitchTabItem.left,
    onSelected,
    pressToSwitch = true,
    useAnim = false,
  } = props;
  const { height = 40, borderRadius, selectBorderRadius, buttonMarginParam: margin = 1.5, rightNew, style } = props;
  const theme = useTheme();
  const { titleColor = theme.colorText4, selectedTitleColor = theme.accent } = props;
  const styles = useStyle(createStyles);
  const [{ width }, onLayout] = useComponentSize();
  // With the defaults the pill is 40 - 2 * 1.5 = 37 high, with a radius of 18.5. Because of `||`,
  // a `selectBorderRadius` of 0 gives this half-round shape, too.
  const pill = {
    top: margin,
    height: height - 2 * margin,
    borderRadius: selectBorderRadius || height / 2 - margin,
  };
  const part = (side: SwitchTabItem, title: ReactNode) => {
    const selected = value === side;
    // Follows from the current value, not from the pressed side, so with `pressToSwitch` both
    // halves report the same side.
    const other = value === SwitchTabItem.left ? SwitchTabItem.right : SwitchTabItem.left;
    return (
      <Part
        title={title}
        selected={selected}
        hasDot={side === SwitchTabItem.right && rightNew}
        titleStyle={[selected && styles.bold, { color: selected ? selectedTitleColor : titleColor }, props.titleStyle]}
        onPress={() => onSelected(pressToSwitch ? other : side)}
      />
    );
  };
  // The pill is half as wide as the bar and is moved inward by the margin. At a width of 200 and a
  // margin of 1.5 it covers 1.5 to 101.5 on the left or 98.5 to 198.5 on the right, which leaves
  // the same gap at both ends.
  return (
    <View
      role="tablist"
      style={[styles.bar, styles.two, { height, borderRadius: borderRadius || height / 2 }, style]}
      onLayout={onLayout}
    >
      {width > 0 && (
        <SlidingPill
          slides={useAnim}
          left={value === SwitchTabItem.left ? margin : width / 2 - margin}
          width={width / 2}
          style={[styles.pill, pill, props.focusedBgStyle]}
        />
      )}
      {part(SwitchTabItem.left, leftTitle)}
      {part(SwitchTabItem.right, rightTitle)}
    </View>
  );
}

interface SwitchTabBar3Props extends Shared {
  leftTitle: string;
  centerTitle: string;
  rightTitle: string;
  value?: SwitchTabType;
  onSelected: (position: SwitchTabType) => void;
}

/** A `SwitchTabBar` with three choices. */
export function SwitchTabBar3(props: SwitchTabBar3Props) {
  // Without a `value` the right side is current, unlike in `SwitchTabBar`, which falls back to the
  // left.
  const { leftTitle, centerTitle, rightTitle, value = SwitchTabType.right, onSelected, useAnim = false } = props;
  const { height = 40, borderRadius = 8, style } = props;
  const theme = useTheme();
  const { titleColor = theme.colorText4, selectedTitleColor = theme.zorvik } = props;
  const styles = useStyle(createStyles);
  const [{ width }, onLayout] = useComponentSize();
  // The pill keeps a gap of 2 to the edges of its third. At a width of 300, value 1 puts it at 100
  // + 2 with a width of 100 - 4 = 96, so it ends at 198, 2 before the next third.
  const pill = { top: 2, height: height - 4, borderRadius: borderRadius - 1 || height / 2 - 2 };
  return (
    <View
      role="tablist"
      style={[styles.bar, styles.three, { height, borderRadius: borderRadius || height / 2 }, style]}
      onLayout={onLayout}
    >
      {width > 0 && (
        <SlidingPill
          slides={useAnim}
          left={(value * width) / 3 + 2}
          width={width / 3 - 4}
          style={[styles.pill, pill]}
        />
      )}
      {[leftTitle, centerTitle, rightTitle].map((title, position: SwitchTabType) => (
        <Part
          key={title}
          title={title}
          selected={value === position}
          titleStyle={[{ color: value === position ? selectedTitleColor : titleColor }, props.titleStyle]}
          onPress={() => onSelected(position)}
        />
      ))}
    </View>
  );
}
