/*
 * Draws one staking product taken from the route: a card with the holdings and below it a card
 * whose two tabs hold the paid rewards and the operations. The holdings, the active stakes and the
 * stakes being redeemed are separate reads, so each part fills in when its own answer comes. Both
 * histories stay mounted, and the tab only decides which one feeds the records card and may ask
 * for more rows. Pulling down emits `stakingChanged`, on which the reads of the holdings start
 * again.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { stakingChanged } from '@/core/staking/stakingChanges';
import { now } from '@/lib/common/serverTime';
import { isOver, sumOf } from '@/lib/earn/stakingFigures';
import { TitledPage } from '@/ui/layout/TitledPage';
import { ListNotice } from '@/ui/lists/ListNotice';
import { RefreshControl } from '@/ui/lists/RefreshControl';
import { useEndByScroll } from '@/ui/lists/useEndByScroll';
import { useFilling } from '@/ui/lists/useFilling';
import { Loaded } from '@/ui/loading/Loaded';
import { toastBottom } from '@/ui/overlays/toast';
import { SwitchTabItem } from '@/ui/tabs/SwitchTabBar';
import type { Product } from '../routes';
import { useStakingSheets } from '../sheets/useStakingSheets';
import { periodText } from '../stakingTexts';
import { StakingAssetCard } from './AssetCard';
import { PendingRewards } from './PendingRewards';
import { RecordsCard } from './RecordsCard';
import { useStakingHistory, useStakingProfitHistory } from './useRecords';
import { useActiveStaking, useStakingProduct, useUnderRedeem } from './useStakedProduct';

const CARD_HEIGHT = 300;

const styles = StyleSheet.create({ content: { padding: 12, paddingBottom: 40, gap: 12 } });

function StakedProduct({ product }: { product: Product }) {
  const $st = useStr();
  const [tab, setTab] = useState<SwitchTabItem>(SwitchTabItem.left);
  const known = useStakingProduct(product);
  const { data: stakes, isReloading } = useActiveStaking(product);
  // Stays undefined until the stakes are read and is an empty list when none is over. The card
  // gets undefined in both cases, because only a list with entries is summed. The clock is read
  // while rendering, so a stake that ends joins this sum at the next render.
  const ended = stakes?.filter((stake) => isOver(stake, now()));
  const leaving = useUnderRedeem(product).data;
  const rewards = useStakingProfitHistory(product.productId);
  const operations = useStakingHistory(product.productId);
  const sheets = useStakingSheets(product);
  // Picks a result and nothing more: both history hooks above run on each render whatever the tab
  // is, since hooks can't be called conditionally.
  const shown = tab === SwitchTabItem.left ? rewards : operations;
  // `shown.more` is undefined while a page is loading and after the last page, so reaching the end
  // again then doesn't ask for the same page twice.
  const onScroll = useEndByScroll({ more: shown.more }, undefined);
  // Each list counts its own rows: after a change of the tab, the other one would seem to have none that are new.
  const rewardsFilling = useFilling(rewards.list.length, shown === rewards ? rewards.more : undefined, {});
  // Takes the props of the call above as its last argument, so that the one object spread into the
  // ScrollView serves both lists. With the rewards tab open this call gets undefined instead of
  // `more`, and the hidden list doesn't load pages.
  const filling = useFilling(
    operations.list.length,
    shown === operations ? operations.more : undefined,
    rewardsFilling,
  );
  // Until it is known whether something is staked, as right after a stake, the sheet opens and finds out by itself.
  const redeem = () =>
    stakes?.length === 0 && !isReloading ? toastBottom($st('fm_redeem_no_redeemable_asset')) : sheets.redeem();
  return (
    <ScrollView
      contentContainerStyle={styles.content}
      refreshControl={<RefreshControl refreshing={known.isReloading} onRefresh={() => stakingChanged.next()} />}
      scrollEventThrottle={100}
      onScroll={onScroll ?? undefined}
      {...filling}
    >
      <Loaded of={known} height={CARD_HEIGHT}>
        {({ item, canStake }) => (
          <StakingAssetCard
            item={item}
            leaving={leaving?.length ? sumOf(leaving) : undefined}
            ended={ended?.length ? sumOf(ended) : undefined}
            isSoldOut={!canStake}
            onRedeem={redeem}
            onStake={sheets.stake}
          />
        )}
      </Loaded>
      <RecordsCard
        tab={tab}
        onTab={setTab}
        records={shown}
        empty={
          tab === SwitchTabItem.left
            ? $st('fm_staking_balance_empty_hint', { coin: product.coin })
            : $st('staking_no_operations')
        }
        onRenewals={product.period > 0 && stakes?.length ? sheets.renewals : undefined}
      >
        {tab === SwitchTabItem.left && <PendingRewards product={product} />}
      </RecordsCard>
    </ScrollView>
  );
}

/** Page of a staking product: what the user has in it, what it has paid, and everything that they can do with it. */
export default function StakingDetailPage() {
  const { productData: product } = useRouteParams<'FMStakingDetailPage'>();
  const $st = useStr();
  // Without `productData` the title stays undefined and the notice is drawn below. `StakedProduct`
  // mounts only with a product, so its hooks can count on a `productId`.
  const title = product && { coin: product.coin, product: periodText($st, product.period) };
  return (
    <TitledPage title={title && $st('fm_staking_stake_detail_title', title)}>
      {product ? <StakedProduct product={product} /> : <ListNotice text={$st('no_data')} />}
    </TitledPage>
  );
}
