/*
 * Draws a list of options as pill-shaped rows that act as a radio group. It has no state: the
 * marked row follows from comparing each option with `defaultType`, and a press is only reported
 * through `itemOnPress`. For the mark to move, the caller has to pass a new `defaultType`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { Text } from '../text/Text';

/**
 * The plain row has a transparent border of the same width as the selected one. Marking a row
 * therefore changes only colours, and its content doesn't shift by a pixel.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { gap: 12, paddingHorizontal: 30, paddingVertical: 16 },
    row: {
      height: 50,
      paddingHorizontal: 20,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderWidth: 1,
      borderRadius: 25,
      borderColor: 'transparent',
      backgroundColor: theme.c_F8F9FB_3,
    },
    selected: { borderColor: theme.colorPrimary, backgroundColor: theme.c_FFF1EA_1 },
    title: { flex: 1, fontSize: 15, color: theme.c_292C33_1 },
    selectedTitle: { fontWeight: '700', color: theme.colorPrimary },
  });

export interface Option<T extends string | number = string | number> {
  title: string;
  /**
   * Identifies the option both as the React key of its row and in the comparison with
   * `defaultType`, so it must be unique within `data`. Two options with the same value would both
   * be marked.
   */
  type: T;
  icon?: ReactNode;
}

interface Props<T extends string | number> {
  data: readonly Option<T>[];
  /**
   * Leave it undefined to start with no row marked.
   */
  defaultType?: T;
  itemOnPress: (option: { title: string; type: T }) => void;
}

/** Options as the rows of a sheet, with the chosen one marked. The caller keeps the choice. */
export function SelectOptionSheet<T extends string | number>({ data, defaultType, itemOnPress }: Props<T>) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View style={styles.list} accessibilityRole="radiogroup">
      {data.map(({ title, type, icon }) => {
        // Strict comparison: with `defaultType` 1, an option of type 1 is marked and one of type
        // '1' is not.
        const selected = type === defaultType;
        return (
          <TouchableOpacity
            key={type}
            accessibilityRole="radio"
            accessibilityState={{ checked: selected }}
            style={[styles.row, selected && styles.selected]}
            onPress={() => itemOnPress({ title, type })}
          >
            {icon}
            <Text numberOfLines={2} style={[styles.title, selected && styles.selectedTitle]}>
              {title}
            </Text>
            {selected && <Icon name="check" size={20} color={theme.colorPrimary} />}
          </TouchableOpacity>
        );
      })}
    </View>
  );
}
