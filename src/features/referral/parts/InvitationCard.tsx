/*
 * Draws a rounded card with a coloured banner on top and the user's own code and link under it.
 * The banner's title takes its share of the friends' fees from useEarnedPart, which reads the
 * account, while InvitationRows loads the code and link by itself. So the banner doesn't wait for
 * that load.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { linearGradient } from '@/ui/layout/linearGradient';
import { Text } from '@/ui/text/Text';
import { useEarnedPart } from '../useEarnedPart';
import { InvitationRows } from './InvitationRows';

/**
 * The card's overflow cuts the banner's gradient to the 16-point corners. Texts on the banner are
 * white in each theme, as they lie on the gradient and not on theme.card. The last two digits of
 * #FFFFFF2E are opacity: 0x2E is 46 of 255, about 18%.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { borderRadius: 16, overflow: 'hidden', backgroundColor: theme.card },
    banner: { minHeight: 116, padding: 20, flexDirection: 'row', alignItems: 'center', gap: 12 },
    words: { flex: 1, gap: 4 },
    title: { fontSize: 22, lineHeight: 28, fontWeight: '700', color: '#FFFFFF' },
    text: { fontSize: 13, lineHeight: 18, color: '#FFFFFF' },
    gift: { width: 72, height: 72, borderRadius: 36, alignItems: 'center', justifyContent: 'center' },
    light: { backgroundColor: '#FFFFFF2E' },
  });

/** Card that says what an invitation brings, with the code and the link for a friend. */
export function InvitationCard() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // useEarnedPart is a hook called within the markup, so the title must not become conditional.
  return (
    <View style={styles.card}>
      <View style={[styles.banner, linearGradient('110deg', theme.colorPrimary, '#FF9A3D')]}>
        <View style={styles.words}>
          <Text style={styles.title}>{$st('referral_banner_title', useEarnedPart())}</Text>
          <Text style={styles.text}>{$st('referral_banner_text')}</Text>
        </View>
        <View style={[styles.gift, styles.light]}>
          <Icon name="gift" size={40} color="#FFFFFF" />
        </View>
      </View>
      <InvitationRows />
    </View>
  );
}
