import { useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { findCoin, getDisplayName } from '@/core/wallet/chains';
import { oneOfEachCoin } from '@/core/wallet/dwCoins';
import { CoinIcon } from '@/ui/coins/IconCoinMarket';
import { SearchPickPage } from '@/ui/selectors/SearchPickPage';
import { transferIds } from './testIds';

/** Page on which the user chooses one of the coins that can be deposited and withdrawn. */
export default function DWCoinSelectPage() {
  const $st = useStr();
  const { coinNameList = [], onResult } = useRouteParams<'dwCoinSelect'>();
  const coins = useMemo(() => oneOfEachCoin(coinNameList), [coinNameList]);
  return (
    <SearchPickPage
      title={$st('choose_coin_title')}
      placeholder={$st('coin_search_hint')}
      items={coins}
      keyOf={({ coinName }) => coinName}
      nameOf={getDisplayName}
      iconOf={({ coinName }) => <CoinIcon target={coinName} size="small" />}
      matches={(coin, search) => getDisplayName(coin).toUpperCase().includes(search.toUpperCase())}
      isChosen={() => false}
      testIDOf={({ coinName }) => transferIds.choice(coinName)}
      onChoose={(coin) => onResult?.(findCoin(coinNameList, coin.coinName) ?? coin)}
    />
  );
}
