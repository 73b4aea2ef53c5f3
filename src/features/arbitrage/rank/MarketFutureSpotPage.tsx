/*
 * Wraps the `FundingRates` list in a page with a search bar and returns the chosen contract with
 * its leverage. The search text is held here and passed down, where the filtering happens.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { changeExchangeSymbolInfo } from '@/core/market/selectedPairs';
import { useRouteParams } from '@/core/navigation/hooks';
import { useTheme } from '@/core/theme/useTheme';
import { NavSearchBar } from '@/ui/headers/NavSearchBar';
import type { ChosenFunding } from '../routes';
import { FundingRates } from './FundingRates';

/** Page that chooses a coin for arbitrage, and the leverage for which its return is shown. */
export default function MarketFutureSpotPage() {
  const $st = useStr();
  const theme = useTheme();
  const navigation = useNavigation();
  const { onCoinSelected } = useRouteParams<'MarketFutureSpotPage'>();
  const [search, setSearch] = useState('');
  // A choice does three things in order: it answers the page that asked, makes the pair the
  // selected one, and goes back. A contract without a quote selects a USDT pair, but the callback
  // gets it unchanged, so the receiver must handle a missing quote itself.
  const choose = useCallback(
    (funding: ChosenFunding) => {
      onCoinSelected?.(funding);
      changeExchangeSymbolInfo({ base: funding.base, quote: funding.quote ?? 'USDT' });
      navigation.goBack();
    },
    [onCoinSelected, navigation],
  );
  return (
    <SafeAreaView style={{ flex: 1, backgroundColor: theme.bg }}>
      <NavSearchBar
        title={$st('balance_coin_select_title')}
        placeholder={$st('symbol_search_empty_hint')}
        onTextChanged={setSearch}
      />
      <FundingRates isActive search={search} onChoose={choose} />
    </SafeAreaView>
  );
}
