/*
 * Draws a strip of titles that scrolls sideways, with a mark below the current one. Index,
 * position and page turning come from the context of the surrounding pager; a press only asks the
 * pager, whose new index then arrives with the next render. Each title reports its layout, and the
 * middles gathered that way decide both where the mark stands and how far the strip scrolls.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Animated,
  type LayoutChangeEvent,
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { useComponentSize } from '../layout/useComponentSize';
import { Text } from '../text/Text';
import { usePager } from './IndicatorViewPager';

const MARK_WIDTH = 6;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    strip: { flexGrow: 0, flexShrink: 0, height: 50 },
    row: { minWidth: '100%', paddingHorizontal: 16, gap: 15 },
    item: { height: '100%', justifyContent: 'center' },
    title: { fontSize: 14, lineHeight: 28, color: theme.c_6E727D_1 },
    current: { fontSize: 20, fontWeight: '700', color: theme.c_292C33_1 },
    mark: {
      position: 'absolute',
      left: 0,
      bottom: 4,
      width: MARK_WIDTH,
      height: 3,
      borderRadius: 21,
      backgroundColor: theme.colorText7,
    },
  });

interface Props {
  titles: readonly string[];
  /** Whether the mark follows the pages while the user drags them. Otherwise it moves once a page is chosen. */
  trackScroll?: boolean;
  /**
   * Replaces the plain text of a title. When it answers null or undefined, the plain text is drawn
   * after all.
   */
  renderTitle?: (title: string, selected: boolean) => ReactNode;
  style?: StyleProp<ViewStyle>;
  itemStyle?: StyleProp<ViewStyle>;
  itemTextStyle?: StyleProp<TextStyle>;
  selectedItemStyle?: StyleProp<ViewStyle>;
  selectedItemTextStyle?: StyleProp<TextStyle>;
  /** Style of the mark below the current title. */
  selectedBorderStyle?: StyleProp<ViewStyle>;
}

/** The titles above the pages of an `IndicatorViewPager`. */
export function PagerTitleIndicator(props: Props) {
  const { titles, trackScroll = true, renderTitle, style, itemStyle, itemTextStyle } = props;
  const { selectedItemStyle, selectedItemTextStyle, selectedBorderStyle } = props;
  const styles = useStyle(createStyles);
  // Null outside a pager: the first title then counts as current, and presses do nothing.
  const pager = usePager();
  const strip = useRef<ScrollViewInstance>(null);
  const [{ width }, onLayout] = useComponentSize();
  // Middle of each title within the scrolled row, by its position. An entry is missing until that
  // title has been laid out.
  const [middles, setMiddles] = useState<Readonly<Record<number, number>>>({});
  const index = pager?.index ?? 0;
  // As long as this is undefined, the strip doesn't scroll and the mark isn't drawn.
  const middle = middles[index];

  // Brings the current title to the centre of the strip. In a strip 200 wide, a middle of 300
  // scrolls to 200, while a middle of 60 would give -40 and is held at 0. It runs again when the
  // middle shifts, as it can when the larger font of a selected title changes the widths.
  useEffect(() => {
    if (width > 0 && middle !== undefined)
      strip.current?.scrollTo({ x: Math.max(middle - width / 2, 0), animated: true });
  }, [width, middle]);

  // Builds on the latest known state, because several titles report in a row and none may drop the
  // entry of another.
  const measure =
    (position: number) =>
    ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      setMiddles((known) => ({ ...known, [position]: layout.x + layout.width / 2 }));

  // The mark starts at the left edge and is shifted by the middle less half its own width, so the
  // width must be known as a number: 12 wide with a middle of 50 gives 44. A share such as "50%"
  // can't be used here and falls back to `MARK_WIDTH`.
  const markWidth = StyleSheet.flatten(selectedBorderStyle)?.width;
  const half = (typeof markWidth === 'number' ? markWidth : MARK_WIDTH) / 2;
  // One place for each title, measured or not, since the two ranges of the interpolation must be
  // equally long.
  const places = titles.map((_, position) => (middles[position] ?? 0) - half);
  // An interpolation needs at least two points, so a single title takes its fixed place instead.
  const follows = trackScroll && pager && titles.length > 1;
  const translateX = follows
    ? pager.position.interpolate({ inputRange: titles.map((_, position) => position), outputRange: places })
    : (places[index] ?? 0);
  return (
    <ScrollView
      ref={strip}
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, style]}
      contentContainerStyle={styles.row}
      onLayout={onLayout}
    >
      {titles.map((title, position) => {
        const selected = position === index;
        return (
          <TouchableOpacity
            key={title}
            accessibilityRole="tab"
            aria-selected={selected}
            style={[styles.item, itemStyle, selected && selectedItemStyle]}
            onPress={() => pager?.setPage(position)}
            onLayout={measure(position)}
          >
            {renderTitle?.(title, selected) ?? (
              <Text
                style={[styles.title, itemTextStyle, selected && styles.current, selected && selectedItemTextStyle]}
              >
                {title}
              </Text>
            )}
          </TouchableOpacity>
        );
      })}
      {middle !== undefined && (
        <Animated.View style={[styles.mark, selectedBorderStyle, { transform: [{ translateX }] }]} />
      )}
    </ScrollView>
  );
}
