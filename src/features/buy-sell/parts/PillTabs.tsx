/*
 * Draws the row of tabs as pills from a top-tab navigator's state, and sends taps back to that
 * navigator. It keeps no state of its own: the chosen pill is the one whose index the navigator
 * holds, so a swipe between pages moves it as well. The mode's colour fills the chosen pill, and
 * the caller can add content after the tabs.
 */
import type { MaterialTopTabBarProps } from '@react-navigation/material-top-tabs';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { BuySellScreenName } from '../routes';
import { buySellIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { paddingHorizontal: 16, paddingVertical: 8, flexDirection: 'row', alignItems: 'center' },
    tabs: { flexDirection: 'row', gap: 8 },
    pill: {
      height: 36,
      paddingHorizontal: 16,
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: 18,
      borderColor: theme.secondary,
    },
    text: { fontSize: 14, fontWeight: '500', color: theme.accentSub },
    chosen: { fontWeight: '700', color: '#FFFFFF' },
  });

/**
 * Fixed, unlike the colours for buying and selling, which come from the theme.
 */
const CONVERT_COLOR = '#FF7028';

/** The colours that buying, selling and converting have everywhere. */
function useModeColor(): (name: string) => string {
  const { c_increase_1, c_decrease_1 } = useTheme();
  // A name that is neither buy nor sell gets the colour of converting, so a further tab would
  // share it.
  return (name) => {
    if (name === BuySellScreenName.buy) return c_increase_1;
    return name === BuySellScreenName.sell ? c_decrease_1 : CONVERT_COLOR;
  };
}

interface Props extends Pick<MaterialTopTabBarProps, 'state' | 'navigation'> {
  /**
   * Gets the route's name on each tap, before the navigator moves. A tap on the tab that is
   * already open calls it too.
   */
  onOpen?: (name: string) => void;
  /** Shown at the end of the row. */
  children?: ReactNode;
}

/** Row with the tabs Buy, Sell and Convert, for top-tab navigators. */
export function PillTabs({ state, navigation, onOpen, children }: Props) {
  const styles = useStyle(createStyles);
  const colorOf = useModeColor();
  return (
    <View style={styles.bar}>
      <View role="tablist" style={styles.tabs}>
        {state.routes.map(({ key, name }, index) => {
          const isChosen = index === state.index;
          const color = colorOf(name);
          return (
            <TouchableOpacity
              key={key}
              testID={buySellIds.tab(name)}
              accessibilityRole="tab"
              aria-selected={isChosen}
              style={[styles.pill, isChosen && { backgroundColor: color, borderColor: color }]}
              onPress={() => {
                onOpen?.(name);
                navigation.navigate(name);
              }}
            >
              <Text style={[styles.text, isChosen && styles.chosen]}>{name}</Text>
            </TouchableOpacity>
          );
        })}
      </View>
      {children}
    </View>
  );
}
