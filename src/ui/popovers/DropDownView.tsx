/*
 * Draws a button and, while `isOpen` is true, a menu that `Popover` places below it on a layer
 * above the app. That one state is shared by every way to close: the button, a title entry, a tap
 * outside, the back button and the parent's `dismiss`. Entries that draw themselves can receive
 * `setOpen` and decide on their own when to close.
 */
import { type ReactElement, type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  Keyboard,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewInstance,
  type ViewStyle,
} from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Text } from '../text/Text';
import { Popover } from './Popover';
import { popoverIds } from './testIds';

/**
 * The menu grows up to 320 points and then scrolls: seven entries of 40 with the list's padding
 * take 288, eight would take 328.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    menu: {
      minWidth: 96,
      maxHeight: 320,
      borderRadius: 8,
      backgroundColor: theme.isLight ? theme.dialog : theme.c_FFFFFF_4,
      boxShadow: theme.isLight ? '0 4px 16px #292C3326' : '0 4px 16px #00000080',
    },
    scroll: { flexGrow: 0, borderRadius: 8 },
    list: { paddingVertical: 4 },
    entry: { minHeight: 40, paddingHorizontal: 12, justifyContent: 'center' },
    title: { fontSize: 12, color: theme.colorTextAccent },
    disabled: { opacity: 0.4 },
  });

export type SetOpen = (open: boolean) => void;

/** An entry of the menu. It either draws itself, or is a title that does something and closes the menu. */
export type DropDownItem =
  | { key: string; children: ReactElement | ((setOpen: SetOpen) => ReactElement) }
  | { key?: string; title: string; style?: StyleProp<TextStyle>; onPress?: () => void; disabled?: boolean };

/**
 * The parent can only close the menu; opening is left to the button.
 */
export interface DropDownHandle {
  dismiss(): void;
}

interface Props {
  children: ReactNode;
  /**
   * An item without a `key` is keyed by its index, so give keys to items that can change places.
   */
  dropDownItems: readonly DropDownItem[];
  /**
   * Styles the wrapper that serves as anchor, so padding at its bottom moves the menu down too.
   */
  style?: StyleProp<ViewStyle>;
  /**
   * Applied after the menu's own style, so it can override the limits on width and height.
   */
  contentStyle?: StyleProp<ViewStyle>;
  /** Test id of the menu. Its list has the same id with "_view" at the end. */
  keyStr?: string;
  accessibilityLabel?: string;
  testID?: string;
  ref?: Ref<DropDownHandle>;
}

/**
 * `position` counts all items: after one that draws itself at 0, a title gets the id
 * `drop-down-entry-1`. A `children` function runs as part of this render, not as a component of
 * its own.
 */
function Entry({ item, position, setOpen }: { item: DropDownItem; position: number; setOpen: SetOpen }) {
  const styles = useStyle(createStyles);
  if ('children' in item) return typeof item.children === 'function' ? item.children(setOpen) : item.children;
  const { title, style, onPress, disabled = false } = item;
  return (
    <TouchableOpacity
      testID={popoverIds.entry(position)}
      role="menuitem"
      disabled={disabled}
      style={[styles.entry, disabled && styles.disabled]}
      onPress={() => {
        // Runs before the menu closes; if it throws, the menu stays open.
        onPress?.();
        setOpen(false);
      }}
    >
      <Text style={[styles.title, style]}>{title}</Text>
    </TouchableOpacity>
  );
}

/** A button that opens a menu below itself. */
export function DropDownView({ children, dropDownItems, style, contentStyle, keyStr, ref, ...props }: Props) {
  const styles = useStyle(createStyles);
  const anchor = useRef<ViewInstance>(null);
  const [isOpen, setOpen] = useState(false);
  useImperativeHandle(ref, () => ({ dismiss: () => setOpen(false) }));
  const toggle = () => {
    Keyboard.dismiss();
    setOpen(!isOpen);
  };
  // `collapsable={false}` keeps the wrapper as a native view. Android could otherwise flatten it
  // away, which would leave nothing to measure.
  return (
    <View ref={anchor} collapsable={false} style={style}>
      <TouchableOpacity {...props} aria-expanded={isOpen} onPress={toggle}>
        {children}
      </TouchableOpacity>
      <Popover isOpen={isOpen} anchor={anchor} placement="below" onClose={() => setOpen(false)}>
        <View testID={keyStr} style={[styles.menu, contentStyle]}>
          <ScrollView
            testID={keyStr && `${keyStr}_view`}
            role="menu"
            style={styles.scroll}
            contentContainerStyle={styles.list}
          >
            {dropDownItems.map((item, position) => (
              <Entry key={item.key ?? position} item={item} position={position} setOpen={setOpen} />
            ))}
          </ScrollView>
        </View>
      </Popover>
    </View>
  );
}
