import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { webPageIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: theme.divider, backgroundColor: theme.bg },
    ways: { height: 44, flexDirection: 'row', justifyContent: 'center', gap: 72 },
    way: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  });

interface Props {
  canGoBack: boolean;
  canForward: boolean;
  goBack: () => void;
  goForward: () => void;
}

/** Leads through the pages that were seen; there is nothing to see before there are two. */
export function WebViewNavigator({ canGoBack, canForward, goBack, goForward }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const { bottom } = useSafeAreaInsets();
  if (!canGoBack && !canForward) return null;
  return (
    <View style={[styles.bar, { paddingBottom: bottom }]}>
      <View style={styles.ways}>
        {canGoBack ? (
          <TouchableOpacity
            testID={webPageIds.back}
            accessibilityLabel={$st('web_page_back')}
            style={styles.way}
            onPress={goBack}
          >
            <Icon name="arrowLeft" size={22} color={theme.accent} />
          </TouchableOpacity>
        ) : (
          <View style={styles.way} />
        )}
        {canForward ? (
          <TouchableOpacity
            testID={webPageIds.forward}
            accessibilityLabel={$st('web_page_forward')}
            style={styles.way}
            onPress={goForward}
          >
            <Icon name="arrowRight" size={22} color={theme.accent} />
          </TouchableOpacity>
        ) : (
          <View style={styles.way} />
        )}
      </View>
    </View>
  );
}
