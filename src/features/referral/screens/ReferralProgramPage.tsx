/*
 * Puts the whole invitation programme on one scrolling page: the card to invite with, the earnings
 * and the numbered rules. The sections get no props and fetch what they need themselves. Both
 * InvitationCard and Rules take the user's part of the fees from useEarnedPart, so the banner and
 * the first rule can't disagree.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useUserVersion } from '@/core/account/useAccount';
import { getCheckPairListUrl } from '@/core/i18n/articles';
import { useLocale, useStr } from '@/core/i18n/useTranslators';
import { SUPPORT_EMAIL } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ArticleLink } from '@/ui/text/ArticleLink';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { EarningsCard } from '../parts/EarningsCard';
import { InvitationCard } from '../parts/InvitationCard';
import { referralIds } from '../testIds';
import { useEarnedPart } from '../useEarnedPart';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { padding: 12, paddingBottom: 40 },
    title: { marginTop: 24, marginBottom: 12, marginHorizontal: 4, textAlign: 'left' },
    rules: { padding: 16, gap: 12, borderRadius: 16, backgroundColor: theme.card },
    rule: { flexDirection: 'row', gap: 10 },
    number: { fontSize: 13, lineHeight: 19, fontWeight: '700', color: theme.colorPrimary },
    text: { flex: 1, fontSize: 13, lineHeight: 19, color: theme.accentSub },
  });

function Rules() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const locale = useLocale();
  const { isV1 } = useUserVersion();
  // The rule about fees depends on the user's version. The one that names the support address
  // drops out if no address is set, and filter removes its empty place before the rules are
  // numbered.
  const rules = [
    $st('referral_rule_share', useEarnedPart()),
    $st(isV1 ? 'referral_rule_fees_v1' : 'referral_rule_fees'),
    SUPPORT_EMAIL && $st('referral_rule_pro', { email: SUPPORT_EMAIL }),
    $st('referral_rule_hourly'),
  ].filter(Boolean);
  // Numbers come from the place after filtering, so they have no gaps: without the support rule,
  // the hourly one is 3 and not 4. The text itself is the key, so two rules must not read the
  // same. Users of V1 also get a link to the article on trading pairs, in their language.
  return (
    <View style={styles.rules}>
      {rules.map((rule, place) => (
        <View key={rule} style={styles.rule}>
          <Text style={styles.number}>{place + 1}</Text>
          <Text style={styles.text}>{rule}</Text>
        </View>
      ))}
      {isV1 && (
        <ArticleLink testID={referralIds.pairs} text={$st('check_trading_pairs')} url={getCheckPairListUrl(locale)} />
      )}
    </View>
  );
}

/** Page that invites friends, and shows the earnings from it. */
export default function ReferralProgramPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TitledPage title={$st('referral_title')}>
      <ScrollView contentContainerStyle={styles.content}>
        <InvitationCard />
        <CenterTitleText text={$st('referral_earnings')} style={styles.title} />
        <EarningsCard />
        <CenterTitleText text={$st('referral_rules')} style={styles.title} />
        <Rules />
      </ScrollView>
    </TitledPage>
  );
}
