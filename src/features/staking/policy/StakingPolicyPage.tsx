/*
 * Shows the staking reminders as a numbered list that scrolls, below an introduction and a link to
 * the user agreement on the web. The page only informs: it neither reads nor stores whether the
 * user has agreed, so opening or leaving it changes nothing.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { webPage } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { openURL } from '@/platform/openURL';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Text } from '@/ui/text/Text';

const AGREEMENT = '/blog/user-agreement/';
/**
 * The order here gives the numbers on the page, as position 0 is shown as "1.". With "as const"
 * the entries keep their literal types, so they can be checked as message keys. What is stored on
 * agreeing is only the user's id, so a changed list isn't put again to users who have already
 * agreed.
 */
const REMINDERS = ['staking_policy_1', 'staking_policy_2', 'staking_policy_3', 'staking_policy_4'] as const;

/**
 * flexShrink lets a long reminder wrap beside its number, where it would otherwise run out of the
 * row.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { padding: 20, paddingBottom: 40, gap: 16 },
    text: { flexShrink: 1, fontSize: 14, lineHeight: 21, color: theme.accent },
    link: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
    linkText: { fontSize: 14, fontWeight: '500', color: theme.primary },
    reminder: { flexDirection: 'row', gap: 8 },
  });

/** Page with the reminders to which the user agrees before they stake. */
export default function FMStakingPolicyPage() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <TitledPage title={$st('staking_policy_title')}>
      <ScrollView contentContainerStyle={styles.content}>
        <Text style={styles.text}>{$st('staking_policy_intro')}</Text>
        <TouchableOpacity accessibilityRole="link" style={styles.link} onPress={() => openURL(webPage(AGREEMENT))}>
          <Text style={styles.linkText}>{$st('staking_policy_terms')}</Text>
          <Icon name="chevronRight" size={16} color={theme.primary} />
        </TouchableOpacity>
        {REMINDERS.map((reminder, position) => (
          <View key={reminder} style={styles.reminder}>
            <Text style={styles.text}>{`${position + 1}.`}</Text>
            <Text style={styles.text}>{$st(reminder)}</Text>
          </View>
        ))}
      </ScrollView>
    </TitledPage>
  );
}
