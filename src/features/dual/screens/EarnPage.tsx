/*
 * Gathers the ways to earn on one page: a row that opens dual investments, the entry for funds and
 * the section for staking. The staking products are read here and not in their section, because
 * the pull to refresh needs the same live value.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { useStakingProductListInfo } from '@/core/staking/useStakingProductListInfo';
import { FundEntry } from '@/features/fund';
import { StakingSection } from '@/features/staking';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { WayRow } from '@/ui/rows/WayRow';
import { dualIds } from '../testIds';

/**
 * Uses no theme colours, so it can be created once for the module.
 */
const styles = StyleSheet.create({ list: { padding: 12, gap: 12 } });

/** All products that earn something while the user keeps their coins. */
export default function EarnPage() {
  const $st = useStr();
  // Both the spinner and the staking section use this one value; pulling down reloads staking
  // only.
  const staking = useStakingProductListInfo();
  return (
    <TitledPage title={$st('dual_earn_title')}>
      <ScrollView
        contentContainerStyle={styles.list}
        refreshControl={<RefreshControl refreshing={staking.isReloading} onRefresh={staking.reload} />}
      >
        <WayRow
          isCard
          testID={dualIds.entry('dual')}
          icon="percent"
          title={$st('dual_title')}
          text={$st('dual_title_text')}
          onPress={() => navigate('DualHome')}
        />
        <FundEntry />
        <StakingSection products={staking} />
      </ScrollView>
    </TitledPage>
  );
}
