/*
 * Shows the user's coins with amount and worth, and returns the pressed one to the page that
 * opened this one. The coins of the route get their names first, then `useSellableAssets` joins
 * them with the spot balances and sorts them. `Loaded` takes that result and calls `list` with the
 * assets, where the typed text filters them. Choosing follows `useOneChoice`, so the page closes
 * before `onSelect` runs.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { replaceBy } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useStakingProductList } from '@/core/staking/useStakingProductList';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { RowList } from '@/ui/lists/RowList';
import { Loaded } from '@/ui/loading/Loaded';
import { dollarAmount } from '@/ui/numbers/dollarAmount';
import { Text } from '@/ui/text/Text';
import { buyIds } from '../buy/testIds';
import { AssetItemWithPriceHeight, CoinNames, createAssetStyles } from './AssetItemWithPrice';
import { useOneChoice } from './ChooseAssetPage';
import { ChoosePage } from './ChoosePage';
import { isFound, useNamedCoins } from './coinNames';
import { type SellableAsset, useSellableAssets } from './sellableAssets';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    head: {
      height: 36,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
    },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    empty: { paddingTop: 80 },
  });

/**
 * One array for all renders, since both the names and the sorted assets are memoized by the
 * identity of their input.
 */
const NO_COINS: readonly string[] = [];

interface ItemProps {
  asset: SellableAsset;
  staking?: string;
  onPress: (coin: string) => void;
}

function SellAssetItem({ asset, staking, onPress }: ItemProps) {
  const styles = useStyle(createAssetStyles);
  // `usd` is undefined when the price of the coin isn't known, which differs from a worth of zero.
  const { coin, name, available, usd } = asset;
  return (
    <TouchableOpacity testID={buyIds.option(coin)} style={styles.row} onPress={() => onPress(coin)}>
      <CoinNames {...asset} staking={staking} />
      <View style={styles.figures}>
        <Text style={styles.main}>{amountText(available, name)}</Text>
        <Text style={styles.small}>{dollarAmount(usd)}</Text>
      </View>
    </TouchableOpacity>
  );
}

/** Page on which the user chooses the coin to sell or to convert, with what they have of each. */
export default function SellCryptoChooseAssetPage() {
  const { coins = NO_COINS, isConvertFrom = false, onSelect } = useRouteParams<'SellCryptoChooseAsset'>();
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  const [search, setSearch] = useState('');
  const choose = useOneChoice(onSelect);
  // `isConvertFrom` becomes `showAll`. Take BTC worth 10 dollars, SOL worth 500 and no ETH: for
  // selling, the list is BTC, SOL, because BTC has a fixed place at the top and ETH is left out.
  // For converting, it is SOL, BTC, ETH, by worth alone.
  const assets = useSellableAssets(useNamedCoins(coins), isConvertFrom);
  const staking = useStakingProductList(true);
  // Leads to the page for buying without calling `onSelect`, so the opener gets no coin this way.
  const buy = () => navigation.dispatch(replaceBy(MainRouterName.BuyCryptoChooseAsset));
  const list = (all: readonly SellableAsset[]) => {
    // Filtering keeps the order of the assets. The result is empty both when the user has nothing
    // to sell and when no name matches, and both cases offer to buy.
    const found = all.filter((asset) => isFound(asset, search));
    if (found.length === 0) {
      return (
        <ListEmptyView
          isAnswer
          text={$st('sell_crypto_no_crypto_assets')}
          buttonText={$st('sell_crypto_no_crypto_assets_buy_now')}
          style={styles.empty}
          onPress={buy}
        />
      );
    }
    // Balances can change the order while the page is open. With the coin as key, a row stays tied
    // to its coin and not to its position.
    return (
      <>
        <View style={styles.head}>
          <Text style={styles.title}>{$st('sell_crypto_asset')}</Text>
          <Text style={styles.title}>{$st('sell_crypto_available_balance')}</Text>
        </View>
        <RowList
          key={search}
          rows={found}
          rowHeight={AssetItemWithPriceHeight}
          keyExtractor={({ coin }) => coin}
          renderRow={(asset) => (
            <SellAssetItem asset={asset} staking={staking?.get(asset.coin)?.apr} onPress={choose} />
          )}
        />
      </>
    );
  };
  return (
    <ChoosePage onSearch={setSearch}>
      <Loaded of={assets}>{list}</Loaded>
    </ChoosePage>
  );
}
