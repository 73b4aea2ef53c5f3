/*
 * Lets the user pick one coin from those in the route's parameters, and returns it through the
 * `onSelect` callback given there. The search text is kept here and filters the named coins; their
 * order stays that of the parameters. `useOneChoice` holds the rule for closing and answering, and
 * the page for selling uses it too.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useStakingProductList } from '@/core/staking/useStakingProductList';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ListEmptyView } from '@/ui/lists/ListEmptyView';
import { RowList } from '@/ui/lists/RowList';
import { buyIds } from '../buy/testIds';
import { AssetItemWithPriceHeight, CoinNames, createAssetStyles } from './AssetItemWithPrice';
import { ChoosePage } from './ChoosePage';
import { isFound, type NamedCoin, useNamedCoins } from './coinNames';

const pageStyles = StyleSheet.create({ empty: { paddingTop: 80 } });

/**
 * Shared, because a default of `[]` in the component would be a new array at each render and
 * defeat the memo in `useNamedCoins`.
 */
const NO_COINS: readonly string[] = [];

/** Closes the page at the first choice, and tells the page that has opened it. Further presses do nothing. */
export function useOneChoice(onSelect: ((coin: string) => void) | undefined): (coin: string) => void {
  const navigation = useNavigation();
  return (coin) => {
    if (!navigation.isFocused()) return;
    // `goBack` takes the focus away, which is what stops a second press above. It also has to come
    // before `onSelect`: if that callback opens a page, a later `goBack` could close the wrong
    // one.
    navigation.goBack();
    onSelect?.(coin);
  };
}

interface ItemProps {
  named: NamedCoin;
  /**
   * Yearly rate as a fraction: `CoinNames` multiplies it by 100, so '0.05' reads as 5 percent.
   * Undefined leaves the rate out.
   */
  staking?: string;
  isChosen: boolean;
  onPress: (coin: string) => void;
}

function ChooseAssetItem({ named, staking, isChosen, onPress }: ItemProps) {
  const styles = useStyle(createAssetStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity
      testID={buyIds.option(named.coin)}
      accessibilityRole="radio"
      accessibilityState={{ checked: isChosen }}
      style={styles.row}
      onPress={() => onPress(named.coin)}
    >
      <CoinNames {...named} staking={staking} />
      {isChosen && <Icon name="check" size={18} color={theme.primary} />}
    </TouchableOpacity>
  );
}

/** Page on which the user chooses one of the coins that it was opened with. */
export default function ChooseAssetPage() {
  const { coins = NO_COINS, chosen, onSelect } = useRouteParams<'ChooseAsset'>();
  const $st = useStr();
  const [search, setSearch] = useState('');
  const choose = useOneChoice(onSelect);
  const staking = useStakingProductList(true);
  // The search looks at the names that users read, not at `coin`, so names that load later can add
  // matches for the same text.
  const found = useNamedCoins(coins).filter((named) => isFound(named, search));
  return (
    <ChoosePage onSearch={setSearch}>
      {found.length === 0 ? (
        <ListEmptyView isAnswer text={$st('sell_crypto_no_crypto_assets')} style={pageStyles.empty} />
      ) : (
        <RowList
          key={search}
          rows={found}
          rowHeight={AssetItemWithPriceHeight}
          renderRow={(named) => (
            <ChooseAssetItem
              named={named}
              staking={staking?.get(named.coin)?.apr}
              isChosen={named.coin === chosen}
              onPress={choose}
            />
          )}
        />
      )}
    </ChoosePage>
  );
}
