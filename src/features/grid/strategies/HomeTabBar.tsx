/*
 * Draws the two tabs above the strategy lists. The parent holds the chosen tab and passes it in; a
 * press reports the new one through `setCurrentType`, and the look changes once the parent renders
 * again with it.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { strategyIds } from './testIds';

/** Tabs of the page: all pairs, or the suggested ones. */
export const HomeTabType = { tutorial: 'tutorial', ai: 'ai' } as const;
/**
 * Derived from the values of the object above, so a tab added there belongs to the type at once.
 */
export type HomeTabType = (typeof HomeTabType)[keyof typeof HomeTabType];

/**
 * Order of the tabs from the start of the bar. A new type needs an entry here, or it has no tab.
 */
const TABS = [
  [HomeTabType.tutorial, 'home_tab_bar_title_copy_trade'],
  [HomeTabType.ai, 'home_tab_bar_title_ai'],
] as const;

/**
 * A tab is 32 high, and its `hitSlop` of 6 above and below makes 44 to press, which still fits
 * into the bar's 48.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { height: 48, flexDirection: 'row', alignItems: 'center', gap: 8 },
    tab: { minWidth: 60, height: 32, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 16 },
    chosen: { backgroundColor: theme.primarySub },
    text: { fontSize: 14, lineHeight: 20, fontWeight: '500', textAlign: 'center', color: theme.accent },
    chosenText: { fontWeight: '700', color: theme.primary },
  });

interface Props {
  currentType: HomeTabType;
  setCurrentType: (type: HomeTabType) => void;
}

export function HomeTabBar({ currentType, setCurrentType }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View role="tablist" style={styles.bar}>
      {TABS.map(([type, title]) => {
        const isChosen = type === currentType;
        return (
          <TouchableOpacity
            key={type}
            testID={strategyIds.tab(type)}
            accessibilityRole="tab"
            aria-selected={isChosen}
            hitSlop={6}
            style={[styles.tab, isChosen && styles.chosen]}
            onPress={() => setCurrentType(type)}
          >
            <Text style={[styles.text, isChosen && styles.chosenText]}>{$st(title)}</Text>
          </TouchableOpacity>
        );
      })}
    </View>
  );
}
