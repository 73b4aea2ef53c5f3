/*
 * Draws the staking offer: a heading, three points in its favour, one card for each product group
 * and a risk notice. The groups come from the parent as a loadable value, and Loaded hands them to
 * Products once they are there. Products then reads the rewards and the sold-out products once for
 * the whole list and passes the same two results to each card. The exported component decides by
 * the app's edition whether any of this is mounted, so without staking none of these readings
 * start.
 */
import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppEnvVersion } from '@/core/host/HostConfigInitManager';
import { useStr } from '@/core/i18n/useTranslators';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { stakingGaps } from '@/core/staking/stakingChanges';
import { useStakingRewards } from '@/core/staking/useStakingRewards';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { StakingApi } from '@/lib/earn/stakingCalls';
import type { StakingProductGroup } from '@/lib/earn/stakingFigures';
import type { MessageKey } from '@/locales/en';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { Loaded, type Loads } from '@/ui/loading/Loaded';
import { MarkedText } from '@/ui/text/MarkedText';
import { Text } from '@/ui/text/Text';
import { CoinCard } from './CoinCard';
import { FixedProductHeaderCard } from './HeaderCard';

const HEIGHT = 240;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    section: { gap: 12 },
    title: {
      marginTop: 12,
      paddingHorizontal: 4,
      fontSize: 18,
      lineHeight: 25,
      fontWeight: '700',
      color: theme.accent,
    },
    marked: { color: theme.primary },
    points: { flexDirection: 'row' },
    point: { flex: 1, alignItems: 'center', gap: 6, paddingHorizontal: 6 },
    apart: { borderLeftWidth: StyleSheet.hairlineWidth, borderColor: theme.divider },
    pointText: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: theme.accentSub },
    risk: { paddingHorizontal: 4, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/**
 * The message key is also the React key of its point, so a text may stand here only once. The
 * order is that on the screen, and each point but the first gets a dividing line on its left.
 */
const POINTS: readonly [IconName, MessageKey][] = [
  ['clock', 'fsa_safe_and_transparent'],
  ['wallet', 'fsa_dw_any_time'],
  ['swap', 'fsa_auto_recur_profit'],
];

/** The products in which nobody can stake any more; none until that is known. */
function useSoldOut(): ReadonlySet<number> {
  const quotas = useOwnLive('staking quotas', (reloads) =>
    followByReading({ name: 'staking quotas', read: StakingApi.getUserQuota, gaps: stakingGaps, reloads }),
  ).data;
  // Keeps the same set between renders while the quotas are unchanged, so that the cards don't get
  // a new prop each time.
  return useMemo(() => {
    // Where known() gives no number, the comparison yields undefined and the filter drops the
    // product. An unreadable quota thus doesn't count as sold out: '0' is kept, '0.5' and an
    // unknown one are not.
    const none = quotas?.filter(({ product_quota_available: left }) => SafeDecimal.known(left)?.eq(0));
    // Before the quotas have been read, none is undefined, and a Set made from undefined is empty.
    return new Set(none?.map(({ product_id }) => product_id));
  }, [quotas]);
}

function Products({ groups }: { groups: readonly StakingProductGroup[] }) {
  const rewards = useStakingRewards(groups);
  const soldOut = useSoldOut();
  return (
    <>
      <FixedProductHeaderCard groups={groups} />
      {groups.map((group) => (
        <CoinCard key={group.type} group={group} rewards={rewards} soldOut={soldOut} />
      ))}
    </>
  );
}

interface Props {
  products: Loads<StakingProductGroup[]>;
}

function StakingProductListView({ products }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  return (
    <View style={styles.section}>
      <MarkedText text={$st('fsa_title_most_profitable_usdt')} style={styles.title} markStyle={styles.marked} />
      <View style={styles.points}>
        {POINTS.map(([icon, text], position) => (
          <View key={text} style={[styles.point, position > 0 && styles.apart]}>
            <Icon name={icon} size={20} color={theme.primary} />
            <Text style={styles.pointText}>{$st(text)}</Text>
          </View>
        ))}
      </View>
      <Loaded of={products} height={HEIGHT}>
        {(groups) => <Products groups={groups} />}
      </Loaded>
      <Text style={styles.risk}>{$st('staking_risk')}</Text>
    </View>
  );
}

/**
 * List of the coins that can be staked, with their rates and what the user has staked. The first edition has no
 * staking.
 */
export default function StakingSection(props: Props) {
  const { isV2 } = useAppEnvVersion();
  // The hook has to stand before the conditional return, as hooks must run in the same order at
  // each render. The condition therefore sits inside the effect, and the visit is reported on
  // mounting, not on each render.
  useEffect(() => {
    if (isV2) ReportUtils.reportEvent('zorvik_staking_entryPV');
  }, [isV2]);
  return isV2 ? <StakingProductListView {...props} /> : null;
}
