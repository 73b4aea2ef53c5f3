import { type ReactElement, useRef, useState } from 'react';
import {
  Dimensions,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useFilling } from './useFilling';

/** Rows drawn beyond each edge of the screen, ready for the next scroll. */
const SPARE = 6;

/** In a browser, Tab goes on from the place of a row that was scrolled out of sight. */
const keepsTabPlace: object = { dataSet: { scrolledAway: true } };

const styles = StyleSheet.create({ list: { flex: 1 }, row: { position: 'absolute', left: 0, right: 0 } });

interface Props<T> {
  rows: readonly T[];
  /** Height of every row, so that no row has to be measured. */
  rowHeight: number;
  /**
   * Draws a memoised component. When a row leaves, phones use its views for another row, so the component must not keep
   * state of its own. A row that isn't visible stands ready, and needn't follow its prices.
   */
  renderRow: (row: T, isVisible: boolean) => ReactElement;
  /** Names each row of a list whose rows change places. In a browser, the focus then moves with its row. */
  keyExtractor?: (row: T) => string;
  /** Header that scrolls with the rows. */
  header?: ReactElement;
  footer?: ReactElement;
  onEndReached?: () => void;
  /** Called while the user touches the list or moves a pointer over it, and while it still scrolls. */
  onHandled?: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A list of a thousand rows that costs little more than the rows on the screen. */
export function RowList<T>({ rows, rowHeight, renderRow, keyExtractor, onEndReached, onHandled, ...props }: Props<T>) {
  const place = useRef({ offset: 0, top: 0, height: Dimensions.get('window').height });
  const look = () => {
    const { offset, top, height } = place.current;
    const first = Math.max(0, Math.floor((offset - top) / rowHeight));
    const end = Math.max(first, Math.ceil((offset - top + height) / rowHeight));
    return { first, end, views: Math.ceil(height / rowHeight) + 1 + 2 * SPARE };
  };
  const [seen, setSeen] = useState(look);
  const lookAgain = () => {
    const next = look();
    setSeen((before) =>
      before.first === next.first && before.end === next.end && before.views === next.views ? before : next,
    );
  };
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, layoutMeasurement, contentSize } = nativeEvent;
    place.current.offset = contentOffset.y;
    onHandled?.();
    lookAgain();
    if (contentOffset.y + 1.2 * layoutMeasurement.height > contentSize.height) onEndReached?.();
  };

  const filling = useFilling(rows.length, onEndReached, {
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      place.current.height = nativeEvent.layout.height;
      lookAgain();
    },
  });

  const start = Math.max(0, Math.min(seen.first, rows.length) - SPARE);
  return (
    <ScrollView
      testID={props.testID}
      style={[styles.list, props.style]}
      // Otherwise the first tap on a row below a search field would only close the keyboard.
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onScroll={onScroll}
      {...filling}
      onTouchStart={onHandled}
      onPointerMove={onHandled}
    >
      {props.header}
      <View
        {...keepsTabPlace}
        style={{ height: rows.length * rowHeight }}
        onLayout={({ nativeEvent }: LayoutChangeEvent) => {
          place.current.top = nativeEvent.layout.y;
          lookAgain();
        }}
      >
        {rows.slice(start, seen.end + SPARE).map((row, position) => {
          const index = start + position;
          // In a browser, views that are used again would pass the focus on to another row, and Enter would open that.
          const key = Platform.OS === 'web' ? (keyExtractor?.(row) ?? index) : index % seen.views;
          return (
            <View key={key} style={[styles.row, { top: index * rowHeight, height: rowHeight }]}>
              {renderRow(row, index >= seen.first && index < seen.end)}
            </View>
          );
        })}
      </View>
      {props.footer}
    </ScrollView>
  );
}
