import { StyleSheet, View } from 'react-native';
import { useCoinTabManager } from '@/core/market/quoteTabs';
import { useFirstPrices } from '@/core/market/useFirstPrices';
import { usePageFocused } from '@/core/PageFocusManager';
import { MarketsPending } from '@/ui/loading/MarketsPending';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PageTitles } from '@/ui/tabs/PageTitles';
import { TickerPage } from './TickerPage';

/**
 * How far from the open page other pages are drawn. Those further away are left empty, however many quote coins there
 * are.
 */
const NEAR = 2;

const styles = StyleSheet.create({ page: { flex: 1 } });

/** Pages with the favourites and with the markets of each quote coin. */
export function MarketSpotTabView() {
  const isFocused = usePageFocused();
  const [index, setIndex, tabs] = useCoinTabManager();
  const hasPrices = useFirstPrices(isFocused);
  if (tabs.length === 1 || !hasPrices) return <MarketsPending />;
  return (
    <IndicatorViewPager
      page={index}
      onPageSelected={({ position }) => setIndex(position)}
      indicator={<PageTitles titles={tabs.map(({ title }) => title)} />}
    >
      {tabs.map(({ key, index: position }) => (
        <View key={key} style={styles.page}>
          {Math.abs(position - index) <= NEAR && <TickerPage page={key} isActive={isFocused && position === index} />}
        </View>
      ))}
    </IndicatorViewPager>
  );
}
