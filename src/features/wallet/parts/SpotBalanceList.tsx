/*
 * Joins balances, stakes and display settings into the scrolling list of the account tab.
 * walletRows decides which coins appear and in what order, and this component turns each into a
 * row, adds its share of the total and lets a press open the sheet for that coin. The totals stand
 * in the list's header and a notice in its footer, so they scroll with the coins. Figures arrive
 * at different times, so much of the code deals with what isn't known yet.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApiKey } from '@/core/account/useAccount';
import { useBalanceByAPIKey } from '@/core/balances/balanceHooks';
import { useBalanceSettings, useShowsBalances } from '@/core/balances/balanceSettings';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useStakedCoins } from '@/core/staking/useStakedCoins';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { RowList } from '@/ui/lists/RowList';
import { BalancesPending } from '@/ui/loading/BalancesPending';
import { RowJumpView } from '@/ui/rows/RowJumpView';
import { Text } from '@/ui/text/Text';
import { shareOf, shareTotal, walletRows } from '../coinRows';
import { useCoinSheet } from '../hooks/useCoinSheet';
import { walletIds } from '../testIds';
import { SpotBalanceListHeader } from './SpotBalanceListHeader';
import { ROW_HEIGHT, SpotBalanceRow } from './SpotBalanceRow';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    foot: { paddingBottom: 30 },
    notice: { minHeight: 90, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 40 },
    noticeText: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: theme.accentSub },
    swap: { width: 'auto', marginHorizontal: 14 },
  });

/** Stands below the coins, or in place of them: they aren't known yet, some are hidden, or there are none. */
function Notice({ isKnown, hasHidden }: { isKnown: boolean; hasHidden: boolean }) {
  // The test id is set only once the state is known, so a test that finds it doesn't mistake
  // loading for an empty wallet.
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View style={styles.notice} testID={isKnown ? walletIds.notice : undefined}>
      {isKnown ? (
        <Text style={styles.noticeText}>{$st(hasHidden ? 'wallet_small_coins_hidden' : 'wallet_no_coins')}</Text>
      ) : (
        <BalancesPending height={90} />
      )}
    </View>
  );
}

function SmallAssetSwapEntry() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <RowJumpView
      icon={<Icon name="swap" size={16} />}
      text={$st('spot_balance_small_asset_transfer')}
      style={styles.swap}
      onClick={() => navigate(MainRouterName.AssetSwap)}
    />
  );
}

/** The ACCOUNT tab of a signed-in user: the total of what they have, and each coin of the spot account. */
export function SpotBalanceList() {
  const styles = useStyle(createStyles);
  const balances = useBalanceByAPIKey(useApiKey());
  const settings = useBalanceSettings();
  // Hides amounts in the rows, and doesn't affect which coins are listed.
  const isShown = useShowsBalances();
  const openCoin = useCoinSheet();
  const stakedOf = useStakedCoins(balances?.trade.balances);
  // Undefined until both balances and settings are there. Memoized because walletRows merges,
  // filters and sorts with decimals, which needn't be repeated on renders that change none of its
  // inputs.
  const coins = useMemo(
    () => balances && settings && walletRows(balances, stakedOf, settings.showSmallBalance),
    [balances, settings, stakedOf],
  );
  // Until it is known what is staked, the row of a coin with a large stake can be missing.
  const isKnown = !!coins && !balances?.trade.balances.some(({ baseDisplay }) => stakedOf(baseDisplay) === 'unknown');
  // Counts the rows again without the filter for small coins. With five coins of which two are
  // worth under 10 dollars, 3 < 5 gives true. Coins with a zero quantity are dropped in both
  // counts and so never trigger the notice.
  const hasHidden = isKnown && !!balances && coins.length < walletRows(balances, stakedOf, false).length;
  // Base for each row's share, which is cut and not rounded: a coin worth 50 of 1200 dollars shows
  // 4.16%.
  const total = balances && shareTotal(balances);
  // Chooses the second figure of each row, available or frozen. Available is the default until the
  // settings are loaded.
  const isTradable = settings?.showTradeAbleBalance ?? true;
  return (
    <RowList
      rows={coins ?? []}
      rowHeight={ROW_HEIGHT}
      keyExtractor={({ base }) => base}
      header={<SpotBalanceListHeader hasRows={!!coins?.length} />}
      renderRow={(coin) => (
        <SpotBalanceRow
          base={coin.base}
          baseDisplay={coin.baseDisplay}
          fullName={coin.fullName}
          quantity={coin.quantity}
          part={isTradable ? coin.available : coin.frozen}
          isPartTradable={isTradable}
          USD={coin.USD}
          share={shareOf(coin.USD, total)}
          isHidden={!isShown}
          onPress={openCoin}
        />
      )}
      footer={
        <View style={styles.foot}>
          {(!coins?.length || hasHidden) && <Notice isKnown={isKnown} hasHidden={hasHidden} />}
          <SmallAssetSwapEntry />
        </View>
      }
    />
  );
}
