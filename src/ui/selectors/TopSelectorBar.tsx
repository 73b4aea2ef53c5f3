/*
 * Draws filter buttons in a row that scrolls sideways and keeps the current one near the middle.
 * `TopSelectorBar` measures the row and does the scrolling, while each `Chip` decides whether it
 * is a plain button or opens a menu. The current button comes from the caller through
 * `currentKey`, but a finer choice is written into the item object itself. Both kinds of choice
 * reach the caller through `onItemChanged`.
 */
import { useEffect, useRef, useState } from 'react';
import {
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { DropDownView, type SetOpen } from '../popovers/DropDownView';
import { Text } from '../text/Text';
import { WeightText } from '../text/WeightText';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { flexGrow: 0 },
    row: { alignItems: 'center', gap: 4 },
    chip: {
      minWidth: 40,
      minHeight: 32,
      justifyContent: 'center',
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 10,
      paddingVertical: 5,
      borderRadius: 20,
    },
    current: { backgroundColor: theme.isLight ? theme.colorBackground6 : theme.colorBackground7 },
    text: { fontSize: 14, color: theme.colorText4 },
    currentText: { color: theme.colorPrimary },
    arrow: { marginLeft: 4 },
    entry: {
      minHeight: 40,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingHorizontal: 12,
      gap: 30,
    },
    entryText: { fontSize: 12, color: theme.colorTextAccent },
    tick: { width: 14 },
  });

type Key = string | number;

export interface SelectorItem {
  key: Key;
  name: string;
  /** Finer choices. Two or more of them make the button a menu. */
  innerItem?: readonly { key: Key; name: string; menuItemName: string }[];
  /**
   * The finer choice that is made now. The bar itself writes it here, so it lasts as long as the caller keeps this
   * object.
   */
  currentInnerKey?: Key;
}

interface Props {
  items: readonly SelectorItem[];
  currentKey: Key;
  /**
   * `innerKey` is passed only for a button with a menu. It is then the finer choice whose name the
   * button shows, even if the user hasn't picked one yet.
   */
  onItemChanged: (key: Key, innerKey?: Key) => void;
  textStyle?: StyleProp<TextStyle>;
  selectTextStyle?: StyleProp<TextStyle>;
  selectViewStyle?: StyleProp<ViewStyle>;
  /** Style of the buttons without a menu. */
  itemStyle?: StyleProp<ViewStyle>;
}

/**
 * Gives the test ID, and with `_drop` behind it the key of the menu. The item key `spot` becomes
 * `top_select_spot` and `top_select_spot_drop`.
 */
const idOf = (key: Key) => `top_select_${key}`;

interface ChipProps extends Omit<Props, 'items' | 'currentKey'> {
  item: SelectorItem;
  isCurrent: boolean;
}

function Chip({ item, isCurrent, onItemChanged, textStyle, selectTextStyle, selectViewStyle, itemStyle }: ChipProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // Only the setter matters. React doesn't notice that `currentInnerKey` was written into the
  // item, so this state makes the chip render again.
  const [, redraw] = useState<Key>();
  const inner = item.innerItem ?? [];
  // A single finer choice leaves nothing to decide, so the button then shows the item's own name
  // and reports no `innerKey`.
  const hasMenu = inner.length > 1;
  // Falls back to the first finer choice if none was made or the stored key is no longer in the
  // list. The fallback isn't written into the item.
  const shown = inner.find(({ key }) => key === item.currentInnerKey) ?? inner[0];

  // The item is changed before the caller hears of it, so a handler that reads `currentInnerKey`
  // already finds the new key.
  const choose = (innerKey: Key) => {
    item.currentInnerKey = innerKey;
    redraw(innerKey);
    onItemChanged(item.key, innerKey);
  };
  // Takes its arguments in two steps. The first call binds the finer choice while the menu's
  // entries are listed, and the returned function receives `setOpen` from the menu, so that the
  // entry can close it.
  const entry =
    ({ key, menuItemName }: { key: Key; menuItemName: string }) =>
    (setOpen: SetOpen) => (
      <TouchableOpacity
        accessibilityRole="menuitem"
        aria-selected={key === shown?.key}
        style={styles.entry}
        onPress={() => {
          // Picking the entry that is already ticked also calls `onItemChanged`, and the menu
          // closes just the same.
          choose(key);
          setOpen(false);
        }}
      >
        <Text style={styles.entryText}>{menuItemName}</Text>
        <View style={styles.tick}>
          {key === shown?.key && <Icon name="check" size={14} color={theme.colorAccent2} />}
        </View>
      </TouchableOpacity>
    );

  // `selectViewStyle` stands last so that the caller can override the background of the current
  // button.
  const look = [styles.chip, isCurrent && styles.current, isCurrent && selectViewStyle];
  const name = (
    <WeightText style={[styles.text, textStyle, isCurrent && styles.currentText, isCurrent && selectTextStyle]}>
      {hasMenu ? shown?.name : item.name}
    </WeightText>
  );
  const arrow = hasMenu && (
    <Icon
      name="arrowDownSolid"
      size={12}
      color={isCurrent ? theme.colorAccent2 : theme.colorText4}
      style={styles.arrow}
    />
  );
  // The menu opens only from the button that is current. A press on another one first makes it
  // current, through the touchable below, and the next press opens its menu.
  if (hasMenu && isCurrent) {
    return (
      <DropDownView
        testID={idOf(item.key)}
        keyStr={`${idOf(item.key)}_drop`}
        dropDownItems={inner.map((choice) => ({ key: String(choice.key), children: entry(choice) }))}
      >
        <View style={look}>
          {name}
          {arrow}
        </View>
      </DropDownView>
    );
  }
  // Used for buttons without a menu and for those with a menu that aren't current. `itemStyle`
  // applies to the former alone, so a button with a menu looks the same in both branches.
  return (
    <TouchableOpacity
      testID={idOf(item.key)}
      aria-selected={isCurrent}
      hitSlop={{ top: 4, bottom: 4 }}
      style={[look, !hasMenu && itemStyle]}
      onPress={() => (hasMenu ? onItemChanged(item.key, shown?.key) : onItemChanged(item.key))}
    >
      {name}
      {arrow}
    </TouchableOpacity>
  );
}

/** Filters above a list, in a row that scrolls. A button can hold a menu with finer choices. */
export function TopSelectorBar({ items, currentKey, ...chip }: Props) {
  const styles = useStyle(createStyles);
  const bar = useRef<ScrollViewInstance>(null);
  // Width of the visible part, and below it that of the whole row. Both are 0 until the first
  // layout has been measured.
  const [visible, setVisible] = useState(0);
  const [content, setContent] = useState(0);
  // Is -1 if no item has the current key, and the bar then stays where it is.
  const position = items.findIndex(({ key }) => key === currentKey);
  const count = items.length;
  // Centres the current button, taking the average width for each one instead of measuring them.
  // With 8 items in a row of 800 and 300 visible, a button counts as 100 wide; position 4 scrolls
  // to 400 - (300 - 100) / 2 = 300. Position 0 would give -100, which `Math.max` raises to 0. A
  // finer choice with a longer name changes the content width, so the effect runs again then too.
  useEffect(() => {
    if (position < 0 || visible === 0 || content === 0) return;
    const width = content / count;
    bar.current?.scrollTo({ x: Math.max(position * width - (visible - width) / 2, 0), animated: true });
  }, [position, count, visible, content]);
  return (
    <ScrollView
      ref={bar}
      horizontal
      snapToAlignment="start"
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.bar}
      contentContainerStyle={styles.row}
      onLayout={({ nativeEvent }) => setVisible(nativeEvent.layout.width)}
      onContentSizeChange={setContent}
    >
      {items.map((item) => (
        <Chip key={item.key} {...chip} item={item} isCurrent={item.key === currentKey} />
      ))}
    </ScrollView>
  );
}
