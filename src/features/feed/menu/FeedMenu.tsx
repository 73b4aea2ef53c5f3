/*
 * Shows a button with three dots that opens a popover with one row for each entry. The caller
 * decides what the entries are and what they do. The menu itself holds just whether it is open,
 * and closes before it runs the chosen entry.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Popover } from '@/ui/popovers/Popover';
import { Text } from '@/ui/text/Text';
import { feedIds } from '../testIds';
import type { MenuEntry } from './entries';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    menu: {
      paddingVertical: 4,
      borderRadius: 12,
      backgroundColor: theme.dialog,
      boxShadow: '0 2px 16px rgba(0, 0, 0, 0.16)',
    },
    entry: { minHeight: 46, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 10 },
    text: { fontSize: 14, lineHeight: 20, color: theme.accent },
  });

interface Props {
  /**
   * Names must differ within a menu, since they serve as React keys and as part of the test ids.
   */
  entries: readonly MenuEntry[];
  testID: string;
  /** Name of the menu for screen readers. Without one, it is that of a post's menu. */
  label?: string;
  /**
   * Size of the icon in points. With 18 and a hit slop of 13 on both sides, the area that takes a
   * touch is about 18 + 2 × 13 = 44 wide.
   */
  size?: number;
}

/** Menu behind three dots, with all that the user can do with a post or comment. */
export function FeedMenu({ entries, testID, label, size = 18 }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The popover is placed by this view. `collapsable={false}` keeps it in the native tree: Android
  // may drop a view that only groups others, and there would be nothing to measure.
  const anchor = useRef<ViewInstance>(null);
  const [isOpen, setOpen] = useState(false);
  return (
    <View ref={anchor} collapsable={false}>
      <TouchableOpacity
        accessibilityLabel={label ?? $st('feed_menu')}
        testID={testID}
        hitSlop={13}
        onPress={() => setOpen(true)}
      >
        <Icon name="more" size={size} color={theme.accentSub} />
      </TouchableOpacity>
      <Popover anchor={anchor} isOpen={isOpen} placement="below" style={styles.menu} onClose={() => setOpen(false)}>
        {entries.map(({ name, title, icon, run }) => (
          <TouchableOpacity
            key={name}
            testID={feedIds.entry(name)}
            style={styles.entry}
            onPress={() => {
              // Closes first, because an entry may open something of its own, as deletion does
              // with its question, and that shouldn't appear while the popover is still open.
              setOpen(false);
              run();
            }}
          >
            <Icon name={icon} size={18} color={theme.accent} />
            <Text style={styles.text}>{title}</Text>
          </TouchableOpacity>
        ))}
      </Popover>
    </View>
  );
}
