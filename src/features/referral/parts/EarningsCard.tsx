/*
 * Shows the user's referral level, the counts of invited and trading friends, and two rolling
 * counters for yesterday's and all earnings. The level comes from the account, everything else
 * from `useQueryRebate` by way of `Loaded`. The level row and the button stand outside `Loaded`,
 * so neither depends on that answer, and the button leads to the detail list even when there are
 * no figures.
 */
import { StyleSheet, View } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { EmblemImage, useEmblemDetailSheet } from '@/features/vip';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { useQueryRebate } from '../rebates';
import { referralIds } from '../testIds';
import { AnimatedNumber } from './AnimatedNumber';

/**
 * Covers only the part inside `Loaded`, from the counts to the time of the update. It has to be
 * adapted by hand when rows are added there.
 */
const HEIGHT = 250;

/**
 * In `level`, the minimum height of 44 gives the emblem, which is 35 high, a larger area to press.
 * The top margin of -8 takes back half of the card's padding of 16, so the row doesn't look pushed
 * down.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, borderRadius: 16, backgroundColor: theme.card },
    counts: { flexDirection: 'row', marginBottom: 14 },
    count: { flex: 1, gap: 2 },
    label: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    value: { fontSize: 18, lineHeight: 24, fontWeight: '700', color: theme.accent },
    caption: { marginTop: 14, marginBottom: 8, fontSize: 12, lineHeight: 16, color: theme.accentSub },
    button: { marginTop: 18 },
    level: { minHeight: 44, marginTop: -8, marginBottom: 8, flexDirection: 'row', alignItems: 'center', gap: 8 },
    levelTitle: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
  });

/**
 * Takes an equal share of the row through `flex: 1`, so two of them split it in halves. The test
 * id sits on the value alone, which lets a test read the number without its title.
 */
function Count({ title, value, testID }: { title: string; value: number; testID?: string }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.count}>
      <Text style={styles.label}>{title}</Text>
      <Text style={styles.value} testID={testID}>
        {value}
      </Text>
    </View>
  );
}

/** Card with the user's earnings from invitations. */
export function EarningsCard() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const theme = useTheme();
  const dates = useDateFormatter();
  const explain = useEmblemDetailSheet();
  // Stays undefined while the account has no rebate level, and then the level row is left out.
  const level = useAccountInfo().rebateLevel?.currentLevel.level;
  // `useQueryRebate` is called in the middle of the JSX, yet on every render, as hooks need.
  // Moving it behind a condition like the one on `level` would change the order of hooks between
  // renders.
  return (
    <View style={styles.card}>
      {level && (
        <TouchableOpacity testID={referralIds.level} style={styles.level} onPress={() => explain(level)}>
          <Text style={styles.levelTitle}>{$st('referral_level')}</Text>
          <EmblemImage type={level} width={30} height={35} />
          <Icon name="chevronRight" size={16} color={theme.secondary} />
        </TouchableOpacity>
      )}
      <Loaded of={useQueryRebate()} height={HEIGHT}>
        {({ invited, traded, total, yesterday, refreshedAt }) => (
          <>
            <View style={styles.counts}>
              <Count title={$st('referral_invited')} value={invited} testID={referralIds.invited} />
              <Count title={$st('referral_traded')} value={traded} />
            </View>
            <HairLineDivider />
            <Text style={styles.caption}>{$st('referral_yesterday')}</Text>
            <AnimatedNumber animateToNumber={yesterday} testID={referralIds.yesterday} />
            <Text style={styles.caption}>{$st('referral_total')}</Text>
            <AnimatedNumber animateToNumber={total} testID={referralIds.total} />
            <Text style={styles.caption} testID={referralIds.updated}>
              {$st('referral_updated', { time: dates.year_second(refreshedAt) })}
            </Text>
          </>
        )}
      </Loaded>
      <PButton
        block
        type="cancelV2"
        style={styles.button}
        text={$st('referral_details')}
        testID={referralIds.details}
        onPress={() => navigate(MainRouterName.MyReferralDetailListPage)}
      />
    </View>
  );
}
