/*
 * Draws the bar under a web page with an arrow back and an arrow forward. It keeps no history
 * itself: the caller says which ways are open and does the moving, and the bar only turns presses
 * into those calls.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { webPageIds } from '../testIds';

/**
 * An arrow and its empty place are both 44 wide. With the gap of 72 the row always takes 44 + 72 +
 * 44 = 160, so an arrow stays put when the other comes or goes.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: theme.divider, backgroundColor: theme.bg },
    ways: { height: 44, flexDirection: 'row', justifyContent: 'center', gap: 72 },
    way: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  });

interface WayProps {
  isOpen: boolean;
  icon: 'arrowLeft' | 'arrowRight';
  label: string;
  testID: string;
  onPress: () => void;
}

/** Arrow back or forward. If it leads nowhere, its place stays free. */
function Way({ isOpen, icon, label, testID, onPress }: WayProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  if (!isOpen) return <View style={styles.way} />;
  return (
    <TouchableOpacity testID={testID} accessibilityLabel={label} style={styles.way} onPress={onPress}>
      <Icon name={icon} size={22} color={theme.accent} />
    </TouchableOpacity>
  );
}

interface Props {
  canGoBack: boolean;
  canForward: boolean;
  goBack: () => void;
  goForward: () => void;
}

/** Bar with arrows through the visited pages. Hidden until there are two. */
export function WebViewNavigator({ canGoBack, canForward, goBack, goForward }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bottom } = useSafeAreaInsets();
  // This return must stay below the hooks, since React needs the same hooks in each render, also
  // when the bar appears later.
  if (!canGoBack && !canForward) return null;
  // `as const` keeps the icon a literal type. As a plain string it wouldn't fit the two names that
  // `WayProps` allows.
  const back = { icon: 'arrowLeft', label: $st('web_page_back'), testID: webPageIds.back } as const;
  const forward = { icon: 'arrowRight', label: $st('web_page_forward'), testID: webPageIds.forward } as const;
  return (
    <View style={[styles.bar, { paddingBottom: bottom }]}>
      <View style={styles.ways}>
        <Way {...back} isOpen={canGoBack} onPress={goBack} />
        <Way {...forward} isOpen={canForward} onPress={goForward} />
      </View>
    </View>
  );
}
