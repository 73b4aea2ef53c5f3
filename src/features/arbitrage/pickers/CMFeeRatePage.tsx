/*
 * Loads the funding rates of coin-margined contracts, sorts them by the chosen column and period,
 * and returns the pressed contract to the page that asked. `period` and `sort` live here and feed
 * the header, the rows and the sorting alike, so titles and figures change together. `Loaded` gets
 * the loading state of the rates but the sorted rows as its data.
 */
import { useNavigation } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useTheme } from '@/core/theme/useTheme';
import { useFundingRates } from '@/lib/bot-trading/arbitrage/fundingRates';
import type { FundingRate } from '@/lib/quotation/fundingRates';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { Loaded } from '@/ui/loading/Loaded';
import { ArbitrageHeader } from '../rank/ArbitrageHeader';
import { FundingRow } from '../rank/FundingRow';
import { FIRST_SORT, PERIODS, type Period, sortFundingRates } from '../rank/fundingList';
import { PeriodButton } from '../rank/PeriodButton';

/**
 * Size of the check mark in points. `FundingRow` puts a margin of 8 before it, so the header gets
 * an inset of 20 + 8 = 28 to keep its titles above their columns.
 */
const MARK = 20;

const styles = StyleSheet.create({
  page: { flex: 1 },
  choices: { paddingHorizontal: 16, paddingVertical: 8, alignItems: 'flex-start' },
});

/** Page that chooses a coin whose contract is settled in the coin itself. */
export default function CMFeeRatePage() {
  const $st = useStr();
  const theme = useTheme();
  const navigation = useNavigation();
  const { onCoinSelect, selectCoin } = useRouteParams<'CMFeeRatePage'>();
  // The list starts with the second period, the 30 days average.
  const [period, setPeriod] = useState<Period>(PERIODS[1]);
  const [sort, setSort] = useState(FIRST_SORT);
  const rates = useFundingRates({ coinMargined: true });
  // Stays undefined until the rates are there, so `Loaded` can tell missing data from an empty
  // list. `sortFundingRates` sorts a copy and leaves the loaded array as it was.
  const rows = useMemo(() => rates.data && sortFundingRates(rates.data, sort, period), [rates.data, sort, period]);
  // The contract is handed over before the page closes. Leaving without a press calls nothing, so
  // the page that asked must cope without an answer.
  const choose = (funding: FundingRate) => {
    onCoinSelect?.(funding);
    navigation.goBack();
  };
  return (
    <SafeAreaView style={[styles.page, { backgroundColor: theme.bg }]}>
      <NavigationHeader title={$st('balance_coin_select_title')} />
      <Loaded of={{ ...rates, data: rows }}>
        {(fundings) => (
          <>
            <View style={styles.choices}>
              <PeriodButton period={period} onChange={setPeriod} />
            </View>
            <ArbitrageHeader period={period} sort={sort} onSort={setSort} inset={MARK + 8} />
            <ScrollView>
              {fundings.map((funding) => (
                <FundingRow
                  key={funding.base}
                  funding={funding}
                  period={period}
                  onPress={choose}
                  note={funding.base === 'BNB' ? $st('cmfsa_bnb_select_des') : undefined}
                  end={<Icon name={funding.base === selectCoin ? 'ic_check_circle2' : 'ic_uncheck'} size={MARK} />}
                />
              ))}
            </ScrollView>
          </>
        )}
      </Loaded>
    </SafeAreaView>
  );
}
