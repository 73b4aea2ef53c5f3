/*
 * Shows a searchable list with one row for each coin and hands the chosen one to the route's
 * onResult. A ref remembers that a choice was made, so that leaving the page by going back can be
 * told apart from giving up.
 */
import { useMemo, useRef } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { ReportManager } from '@/core/reports/ReportManager';
import { findCoin, getDisplayName } from '@/core/wallet/chains';
import { oneOfEachCoin } from '@/core/wallet/dwCoins';
import { usePageLeft } from '@/features/verification';
import { CoinIcon } from '@/ui/coins/IconCoinMarket';
import { SearchPickPage } from '@/ui/selectors/SearchPickPage';
import { transferIds } from './testIds';

/** Page on which the user chooses one of the coins that can be deposited and withdrawn. */
export default function DWCoinSelectPage() {
  const $st = useStr();
  const { coinNameList = [], onResult, from } = useRouteParams<'dwCoinSelect'>();
  const coins = useMemo(() => oneOfEachCoin(coinNameList), [coinNameList]);
  // A ref, not state: the callback below has to read the newest value after the page was left, and
  // no render depends on it.
  const isChosen = useRef(false);
  usePageLeft((wentBack) => {
    if (!wentBack || from !== 'BUY_SELL') return;
    // A choice goes back, too, and is made right after that.
    queueMicrotask(() => {
      if (!isChosen.current) void ReportManager.report('app_buy_sell_deposit_Cancel');
    });
  });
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
      onChoose={(coin) => {
        // Set before onResult runs, so the mark stands even if that callback navigates or throws.
        // The coin is then looked up again in the full list, with the row itself as fallback.
        isChosen.current = true;
        onResult?.(findCoin(coinNameList, coin.coinName) ?? coin);
      }}
    />
  );
}
