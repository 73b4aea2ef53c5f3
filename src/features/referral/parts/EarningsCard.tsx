import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { Loaded } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import { useQueryRebate } from '../rebates';
import { referralIds } from '../testIds';
import { AnimatedNumber } from './AnimatedNumber';

const HEIGHT = 250;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 16, borderRadius: 16, backgroundColor: theme.card },
    counts: { flexDirection: 'row', marginBottom: 14 },
    count: { flex: 1, gap: 2 },
    label: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    value: { fontSize: 18, lineHeight: 24, fontWeight: '700', color: theme.accent },
    caption: { marginTop: 14, marginBottom: 8, fontSize: 12, lineHeight: 16, color: theme.accentSub },
    button: { marginTop: 18 },
  });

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

/** What the user's invitations have brought. */
export function EarningsCard() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.card}>
      <Loaded of={useQueryRebate()} height={HEIGHT}>
        {({ invited, traded, total, yesterday }) => (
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
