/*
 * Shows the user's own membership level on a card and, below it, a table with the fees of the
 * levels that can be reached by trading. The rows come from a list that is built once when the
 * module loads, while the user's level comes from the account info. Until that info has a
 * membership, a loading view stands in for both cards. One value, own, then selects the emblem,
 * the title, the description and the marked row.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { knownLevel, MembershipInfo, VipDiscountInfo } from '@/core/account/membershipLevels';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { HairLineDivider } from '@/ui/layout/HairLineDivider';
import { TitledPage } from '@/ui/layout/TitledPage';
import { LoadingView } from '@/ui/loading/LoadingView';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { feesOf, getUserVipDesc, getUserVipTitle } from '../levelTexts';
import { EmblemImage } from '../parts/EmblemImage';
import { VipFeeRow } from '../parts/VipFeeRow';
import { vipIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { gap: 12, padding: 16, paddingBottom: 40 },
    card: { paddingHorizontal: 16, paddingVertical: 12, borderRadius: 16, backgroundColor: theme.card },
    own: { alignItems: 'center', gap: 10, paddingVertical: 20 },
    text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
  });

/** Levels that users reach by trading. */
const LEVELS = Object.values(MembershipInfo).filter((level) => VipDiscountInfo[level].level !== undefined);

/** Page with all fee levels, in which the user's own is marked. */
export default function VipStatusPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { membership } = useAccountInfo();
  // The hooks stand above this early return, so that they run in the same order whether or not the
  // membership is known.
  if (!membership) {
    return (
      <TitledPage title={$st('vip_title')}>
        <LoadingView />
      </TitledPage>
    );
  }
  // Can be empty, so the title and description are guarded by it. If it is a level that LEVELS
  // leaves out, the card still shows it, but no row is marked.
  const own = knownLevel(membership.vipLevel);
  return (
    <TitledPage title={$st('vip_title')}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={[styles.card, styles.own]}>
          <EmblemImage type={own} width={62} height={72} />
          {own && <CenterTitleText text={getUserVipTitle($st, own)} />}
          {own && <Text style={styles.text}>{getUserVipDesc($st, own)}</Text>}
        </View>
        <View style={styles.card}>
          <VipFeeRow
            isHead
            level={$st('vip_level')}
            volume={$st('vip_volume')}
            spot={$st('vip_spot_fee')}
            leverage={$st('vip_leverage_fee')}
          />
          {LEVELS.map((level) => {
            // LEVELS holds no entry without a level number, so the default 0 merely satisfies the
            // type. A real level 0 passes the filter, as it tests for undefined and not for falsy
            // values.
            const { level: vip = 0, volume_require: volume } = VipDiscountInfo[level];
            return (
              <View key={level}>
                <HairLineDivider />
                <VipFeeRow
                  isOwn={level === own}
                  testID={vipIds.level(level)}
                  level={$st('zorvik_vip_custom_info_title', { vip })}
                  volume={`${volume} BTC`}
                  {...feesOf(level)}
                />
              </View>
            );
          })}
        </View>
      </ScrollView>
    </TitledPage>
  );
}
