/*
 * Gathers the coins of a portfolio from two tabs, single coins and published portfolios, into one
 * choice held here. The first tab toggles coins directly. The second opens a page that starts from
 * the present choice and writes each change back through setChosen. The choice reaches the caller
 * on confirming, either here or on that page.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import type { SRSymbol } from '@/lib/bot-trading/rebalance/portfolio';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { NavSearchBar } from '@/ui/headers/NavSearchBar';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PagerTitleIndicator } from '@/ui/tabs/PagerTitleIndicator';
import { SRMultiChooseCoinIndex } from '../indices/SRMultiChooseCoinIndex';
import { ChooserPage } from './ChooserPage';
import { SRChooseCoinSpot } from './SRChooseCoinSpot';
import { useCoinChoice } from './useCoinChoice';

/**
 * One shared array, so that the default stays the same object from render to render; an inline []
 * would be new each time.
 */
const NONE: readonly SRSymbol[] = [];

/** Page that chooses the coins of a portfolio, one by one or out of a published portfolio. */
export default function SRMultiChooseCoin() {
  const $st = useStr();
  const goBack = useGoBack();
  const { defaultSymbols = NONE, onChoose } = useRouteParams<'SRMultiChooseCoin'>();
  const { chosen, setChosen, toggle } = useCoinChoice(defaultSymbols);
  const [searchText, setSearchText] = useState('');
  return (
    <ChooserPage
      header={
        <NavSearchBar title={$st('sr_choose_coins')} placeholder={$st('sr_find_coin')} onTextChanged={setSearchText} />
      }
      count={chosen.length}
      onConfirm={() => {
        // Goes back first, then reports. Leaving by the header reports nothing to the caller.
        goBack();
        onChoose?.(chosen);
      }}
    >
      <IndicatorViewPager
        indicator={
          <PagerTitleIndicator titles={[$st('sr_tab_coins'), $st('smart_rebalance_choose_coin_type_index')]} />
        }
      >
        <SRChooseCoinSpot key="spot" searchText={searchText} chosen={chosen} onChoose={toggle} />
        <SRMultiChooseCoinIndex
          key="index"
          onItemPress={(items) =>
            navigate('SRMutilChoosePickCoinsPage', {
              items,
              defaultSymbols: chosen,
              onConfigure: setChosen,
              // Passes the coins it is given, not chosen from this render, which may be older.
              // That page closes this one as well, so no goBack is needed here.
              submitCoins: (symbols) => onChoose?.(symbols),
            })
          }
        />
      </IndicatorViewPager>
    </ChooserPage>
  );
}
