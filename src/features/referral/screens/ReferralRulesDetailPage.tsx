/*
 * Explains the programme with levels as one scrolling page of translated texts, with a table of
 * levels in the middle. The page loads no data: the figures come from the LEVELS constant, and the
 * other words from the message keys. Two small helpers, heading and text, turn a key into a
 * paragraph, so the markup reads in the order of the page.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { TitledPage } from '@/ui/layout/TitledPage';
import { Text } from '@/ui/text/Text';

/**
 * The same card style serves the two texts about invitees and the table. Its children stand side
 * by side and wrap to a new line when they don't fit.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { padding: 20, paddingBottom: 40, gap: 10 },
    heading: { marginTop: 14, fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    small: { marginTop: 6, fontSize: 13, lineHeight: 18, fontWeight: '700', color: theme.accent },
    text: { fontSize: 13, lineHeight: 19, color: theme.accent },
    card: {
      padding: 16,
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      gap: 12,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: theme.divider,
      backgroundColor: theme.card,
    },
    column: { alignItems: 'center', gap: 12 },
    cell: { fontSize: 12, lineHeight: 17, color: theme.accent },
    bold: { fontWeight: '700' },
  });

/** Columns of the table of levels: the title, then what each level needs or brings. The first level needs nothing. */
const LEVELS: Partial<Record<MessageKey, readonly (string | undefined)[]>> = {
  vol_month: [undefined, '>500 BTC', '>1000 BTC', '>2000 BTC'],
  new_invite: [undefined, '10', '30', '100'],
  rebate: ['20%', '30%', '40%', '50%'],
};

/**
 * Page that explains what invitations bring to both sides, in the programme whose rates grow with the friends' trades.
 * The page that invites friends describes another offer, so it doesn't lead here.
 */
export default function ReferralRulesDetailPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // These are plain functions that return markup and not components, so they are called with a key
  // and can use $st and styles from around them. The role tells screen readers that the text is a
  // heading.
  const heading = (key: MessageKey) => (
    <Text role="heading" style={styles.heading}>
      {$st(key)}
    </Text>
  );
  const text = (key: MessageKey) => <Text style={styles.text}>{$st(key)}</Text>;
  // The table is built by columns, so a level is read across by place: the last one is ">2000
  // BTC", "100" and "50%". Columns must therefore have equally many cells. An undefined cell takes
  // the default of the parameter and shows the "no_limit" text. The cell's text is also its key,
  // so a column may have only one undefined cell and no repeated figures.
  return (
    <TitledPage title={$st('referral_rules')}>
      <ScrollView contentContainerStyle={styles.content}>
        {heading('RulesDetail_reward')}
        {text('RulesDetail_reward_content')}
        {heading('RulesDetail_rebate')}
        {text('RulesDetail_rebate_content')}
        <Text style={styles.small}>{$st('RulesDetail_invitees')}</Text>
        <View style={styles.card}>
          <Text style={[styles.text, styles.bold]}>{$st('RulesDetail_invitees_content')}</Text>
          <Text style={[styles.text, styles.bold]}>{$st('RulesDetail_invitees_content1')}</Text>
        </View>
        <Text style={styles.small}>{$st('common_user')}</Text>
        <View style={styles.card}>
          {Object.entries(LEVELS).map(([title, cells]) => (
            <View key={title} style={styles.column}>
              <Text style={[styles.cell, styles.bold]}>{$st(title as MessageKey)}</Text>
              {cells.map((cell = $st('no_limit')) => (
                <Text key={cell} style={styles.cell}>
                  {cell}
                </Text>
              ))}
            </View>
          ))}
        </View>
        {text('RulesDetail_date')}
        {heading('RulesDetail_ask')}
        {text('RulesDetail_rules')}
        {text('RulesDetail_rules1')}
      </ScrollView>
    </TitledPage>
  );
}
