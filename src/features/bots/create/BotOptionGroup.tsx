/*
 * Draws a titled block around a set of entries, and a link to the risk disclaimer that can sit in
 * the title row or stand alone.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { openURL } from '@/platform/openURL';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';

/**
 * A path without a host; webPage completes it when the link is pressed, not when the module loads.
 */
const DISCLAIMER = '/blog/important-information-about-use-of-the-zorvik-us-platform-and-risk-disclaimer/';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: {
      minHeight: 28,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginBottom: 12,
    },
    title: { fontSize: 16, fontWeight: '700', color: theme.accent },
    link: { fontSize: 12, lineHeight: 20, color: theme.primary },
  });

/**
 * Also used outside a group, under the note of a catalogue tab. The hitSlop adds 10 to the touch
 * area on each side, as the line of text is only 20 high.
 */
export function RiskDisclaimer() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity accessibilityRole="link" hitSlop={10} onPress={() => openURL(webPage(DISCLAIMER))}>
      <Text style={styles.link}>{$st('catalogue_disclaimer')}</Text>
    </TouchableOpacity>
  );
}

interface Props {
  title?: string;
  /**
   * Takes effect only together with a title, because the link is part of the title row. Without a
   * title the whole row is skipped and just the children are drawn.
   */
  showRiskDisclaimer?: boolean;
  children: ReactNode;
}

/** Group of entries in the catalogue of new bots, with its title. */
export function BotOptionGroup({ title, showRiskDisclaimer = false, children }: Props) {
  const styles = useStyle(createStyles);
  return (
    <View>
      {title && (
        <View style={styles.head}>
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
          {showRiskDisclaimer && <RiskDisclaimer />}
        </View>
      )}
      {children}
    </View>
  );
}
