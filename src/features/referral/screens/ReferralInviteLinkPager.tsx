/*
 * Shows the user's code and link on a page of their own, inside a pager with a strip of titles.
 * The pager has a single view, InviteByLinkView, which puts InvitationRows on a card; the rows
 * load their values themselves, so nothing is passed down.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TitledPage } from '@/ui/layout/TitledPage';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PagerTitleIndicator } from '@/ui/tabs/PagerTitleIndicator';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { InvitationRows } from '../parts/InvitationRows';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    pager: { flex: 1 },
    content: { padding: 12 },
    title: { marginVertical: 12, marginHorizontal: 4, textAlign: 'left' },
    card: { borderRadius: 16, backgroundColor: theme.card },
  });

/**
 * The card lends its background and corners to InvitationRows, which has none of its own.
 */
function InviteByLinkView() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <CenterTitleText text={$st('invite_by_link_title')} style={styles.title} />
      <View style={styles.card}>
        <InvitationRows />
      </View>
    </ScrollView>
  );
}

/** Page with the ways to invite friends. So far there is one. */
export default function ReferralInviteLinkPager() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // The titles and the pager's children are separate lists matched by place: a second way to
  // invite needs both a title and a view, in the same order.
  return (
    <TitledPage title={$st('referral_title')}>
      <IndicatorViewPager style={styles.pager} indicator={<PagerTitleIndicator titles={[$st('mine_invite_link')]} />}>
        <InviteByLinkView />
      </IndicatorViewPager>
    </TitledPage>
  );
}
