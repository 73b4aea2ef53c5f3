import { useRef } from 'react';
import {
  Platform,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
  type ViewInstance,
  type ViewStyle,
} from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { stepKeys } from '../buttons/pressKeys';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Text } from '../text/Text';

const ROW = 34;
/** Number of visible rows. The chosen one is in the middle. */
const ROWS = 5;
const AROUND = ((ROWS - 1) / 2) * ROW;

// Styles that make the list stop at a row. They have other names in a browser.
const inBrowser = (style: object): ViewStyle | undefined => (Platform.OS === 'web' ? style : undefined);
const restsOnRows = inBrowser({ scrollSnapType: 'y mandatory', scrollbarWidth: 'none', touchAction: 'pan-y' });
const resting = inBrowser({ scrollSnapAlign: 'center' });

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    wheel: { flex: 1, minHeight: ROWS * ROW, maxHeight: ROWS * ROW },
    band: {
      position: 'absolute',
      top: AROUND,
      left: 0,
      right: 0,
      height: ROW,
      borderRadius: 10,
      backgroundColor: theme.c_F2F4F7_26282C,
    },
    content: { paddingVertical: AROUND },
    row: { height: ROW, alignItems: 'center', justifyContent: 'center' },
    text: { fontSize: 16, color: theme.accentSub },
    chosen: { fontWeight: '700', color: theme.accent },
  });

interface Props {
  /** What the user chooses here, for screen readers. */
  label: string;
  items: readonly string[];
  /** Index of the chosen row. The wheel opens there; afterwards only the user's hand turns it. */
  index: number;
  onChange: (index: number) => void;
  /** Answers the test id of a row, by its text. */
  testID?: (item: string) => string;
}

/** A wheel to choose one of many values in a row, such as the minutes of an hour. */
export function WheelPicker({ label, items, index, onChange, testID }: Props) {
  const styles = useStyle(createStyles);
  const wheel = useRef<ScrollViewInstance>(null);
  const rows = useRef<(ViewInstance | null)[]>([]);
  const isOpen = useRef(false);
  const turnTo = (row: number, animated: boolean) => wheel.current?.scrollTo({ y: row * ROW, animated });
  /** Chooses the next value at once: while the wheel turned, the user could save a value on the way. */
  const step = (way: number) => {
    const next = (index + way + items.length) % items.length;
    turnTo(next, false);
    onChange(next);
    rows.current[next]?.focus();
  };
  return (
    <View style={styles.wheel}>
      <View style={styles.band} />
      <ScrollView
        ref={wheel}
        role="radiogroup"
        aria-label={label}
        nestedScrollEnabled
        showsVerticalScrollIndicator={false}
        snapToInterval={ROW}
        decelerationRate="fast"
        scrollEventThrottle={32}
        style={restsOnRows}
        contentContainerStyle={styles.content}
        onContentSizeChange={() => {
          if (!isOpen.current) turnTo(index, false);
          isOpen.current = true;
        }}
        onScroll={({ nativeEvent }) => {
          // In a browser, the end of a scroll is reported late, also by a wheel that has made room for one of other values.
          if (!wheel.current) return;
          const row = Math.round(nativeEvent.contentOffset.y / ROW);
          const reached = Math.min(Math.max(row, 0), items.length - 1);
          if (reached !== index) onChange(reached);
        }}
        {...stepKeys(step)}
      >
        {items.map((item, row) => (
          <TouchableOpacity
            key={item}
            ref={(view) => {
              rows.current[row] = view;
            }}
            // In a browser, Tab stops once at each wheel.
            focusable={row === index || Platform.OS !== 'web'}
            testID={testID?.(item)}
            accessibilityRole="radio"
            aria-checked={row === index}
            style={[styles.row, resting]}
            onPress={() => turnTo(row, true)}
          >
            <Text style={[styles.text, row === index && styles.chosen]}>{item}</Text>
          </TouchableOpacity>
        ))}
      </ScrollView>
    </View>
  );
}
