/*
 * Shows the rankings side by side in a pager. The state `index` holds the ranking in front, and it
 * is set by a swipe, by a tap on a title through the pager, or by the route's `pageKey`. Each
 * ranking is active only while the page is focused and its own position equals `index`. Titles and
 * pages are matched by position alone, so both must keep the same order.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { RankCategory } from '@/core/market/marketVocabulary';
import { useRouteParams } from '@/core/navigation/hooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PageTitles } from '@/ui/tabs/PageTitles';
import { CoinRankPage } from './CoinRankPage';
import { fundingRank } from './fundingRank';
import { TopRankPage } from './TopRankPage';

/** Page with the rankings: coins by market value, markets that moved most, and contracts by their funding rate. */
export function RankPage() {
  const $st = useStr();
  const isFocused = usePageFocused();
  const navigation = useNavigation();
  const { pageKey } = useRouteParams<'rank'>();
  const [index, setIndex] = useState(pageKey ?? 0);
  useEffect(() => {
    // Clearing the parameter below runs this effect once more with `undefined`, and the check ends
    // that second run without moving the pager.
    if (!pageKey) return;
    setIndex(pageKey);
    // The parameter is cleared, so that the same link opens the same ranking again.
    navigation.setParams({ pageKey: undefined } as never);
  }, [pageKey, navigation]);
  // The title and the page both depend on this one value, so there are three of each without it
  // and four with it.
  const FundingRank = fundingRank();
  const titles = [
    $st('market_page_coin_rank_title'),
    $st('home_tab_bar_title_top_gainer'),
    $st('home_tab_bar_title_top_loser'),
    ...(FundingRank ? [$st('market_page_funding_rank_title')] : []),
  ];
  return (
    <IndicatorViewPager
      page={index}
      onPageSelected={({ position }) => setIndex(position)}
      indicator={<PageTitles titles={titles} />}
    >
      <CoinRankPage key={RankCategory.coinRank} isActive={isFocused && index === 0} />
      <TopRankPage key={RankCategory.topGainer} isGainer isActive={isFocused && index === 1} />
      <TopRankPage key={RankCategory.topLoser} isGainer={false} isActive={isFocused && index === 2} />
      {FundingRank && <FundingRank key={RankCategory.arbitrageRank} isActive={isFocused && index === 3} />}
    </IndicatorViewPager>
  );
}
