/*
 * Lists the coins handed over in the route parameters and filters them by a search that ignores
 * case, so "bt" finds "BTC". The choice goes back through the `onChoose` callback of the same
 * parameters, so the page keeps no choice of its own.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { SearchPickPage } from '@/ui/selectors/SearchPickPage';
import type {} from '../routes';

/**
 * Coins are plain strings here, so one function serves as both key and name.
 */
const itself = (coin: string): string => coin;

/** Lets the user choose the coin whose profit is shown. */
export default function ChooseCoinPage() {
  const $st = useStr();
  const { coinList = [], selectItem, onChoose } = useRouteParams<'StructuredOverviewChooseCoin'>();
  return (
    <SearchPickPage
      title={$st('structured_overview_choose_coin')}
      placeholder={$st('structured_overview_choose_search_coin')}
      items={coinList}
      keyOf={itself}
      nameOf={itself}
      matches={(coin, search) => coin.toUpperCase().includes(search.toUpperCase())}
      isChosen={(coin) => coin === selectItem}
      iconOf={(coin) => <IconCoinMarket target={coin} size={28} />}
      onChoose={(coin) => onChoose?.(coin)}
    />
  );
}
