/*
 * Loads funding rates for a chosen leverage, keeps the contracts that also have a spot market, and
 * shows them sorted and searched in two sections. `useContracts` supplies the data, a memo sorts
 * and filters it, and the result is split by `isMainCoin`: main coins are drawn within the list's
 * header, the others as its rows. Period, leverage and sort are state of this component, while the
 * search text and the reaction to a choice come from the parent.
 */
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useExchangeSymbolData } from '@/core/market/symbolHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useFundingRates } from '@/lib/bot-trading/arbitrage/fundingRates';
import type { FundingRate } from '@/lib/quotation/fundingRates';
import { RowList } from '@/ui/lists/RowList';
import { Loaded, type Loads } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import type { ChosenFunding } from '../routes';
import { arbitrageIds } from '../testIds';
import { ArbitrageHeader } from './ArbitrageHeader';
import { FUNDING_ROW_HEIGHT, FundingRow } from './FundingRow';
import {
  FIRST_SORT,
  isMainCoin,
  LEVERAGES,
  MOST_LEVERAGE,
  PERIODS,
  type Period,
  sortFundingRates,
} from './fundingList';
import { ListButton } from './ListButton';
import { PeriodButton } from './PeriodButton';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    choices: { paddingHorizontal: 16, paddingTop: 12, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    section: { paddingHorizontal: 16, paddingTop: 14, paddingBottom: 6 },
    title: { fontSize: 13, fontWeight: '700', color: theme.accentSub },
    tip: { marginTop: 4, fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Funding rates of the contracts whose coin is also traded on the spot market; nothing until both are known. */
function useContracts(leverage: number, isActive: boolean): Loads<readonly FundingRate[]> {
  // The leverage goes into the request, so a change of it asks for other rates. `enabled` ties the
  // loading to `isActive`. `live` is whatever else the hook returns, and is passed on untouched.
  const { data: rates, ...live } = useFundingRates({ leverage, enabled: isActive });
  const markets = useExchangeSymbolData();
  // Spot markets are looked up as "base_quote", for example `BTC_USDT`. Without the markets or the
  // rates the result stays undefined and not an empty list, which would read as "no data".
  const data = useMemo(
    () => markets && rates?.filter(({ base, quote }) => markets.symbolMap.has(`${base}_${quote}`)),
    [rates, markets],
  );
  return { ...live, data };
}

interface Props {
  isActive: boolean;
  search?: string;
  onChoose: (funding: ChosenFunding) => void;
}

/**
 * List of what arbitrage would earn with each coin. The largest coins come first, since they allow the highest
 * leverage.
 */
export function FundingRates({ isActive, search = '', onChoose }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const [period, setPeriod] = useState<Period>(PERIODS[1]);
  // Starts at the second entry, a leverage of 2, at which both sections have rows.
  const [leverage, setLeverage] = useState<(typeof LEVERAGES)[number]>(LEVERAGES[1]);
  const [sort, setSort] = useState(FIRST_SORT);
  const live = useContracts(leverage, isActive);
  const contracts = live.data;
  // The search is trimmed and put in capitals, then looked for anywhere in the base: " tc" becomes
  // "TC" and finds BTC. Bases are compared as they are, so one with small letters would match only
  // in its capital part.
  const found = useMemo(() => {
    const wanted = search.trim().toUpperCase();
    return contracts && sortFundingRates(contracts, sort, period).filter(({ base }) => base.includes(wanted));
  }, [contracts, sort, period, search]);
  // Adds the current leverage to the contract, since the receiver needs to know for which leverage
  // the rates were shown.
  const choose = useCallback((funding: FundingRate) => onChoose({ ...funding, leverage }), [onChoose, leverage]);
  const renderRow = useCallback(
    (funding: FundingRate) => <FundingRow funding={funding} period={period} onPress={choose} />,
    [period, choose],
  );
  // Covers loading, failure and a search without hits. The child draws nothing because rows are
  // never shown through `Loaded` here.
  if (!found?.length) {
    return (
      <Loaded of={{ ...live, data: found }} empty={$st('no_data')}>
        {() => null}
      </Loaded>
    );
  }
  // At leverage 3 only BTC and ETH are offered: the list gets no rows, and the tip under the
  // second title explains the risk instead of the investment limit.
  const isHighRisk = leverage === MOST_LEVERAGE;
  // The main coins are filtered from `found`, so they follow the same sort and search as the rows
  // below.
  const header = (
    <>
      <View style={styles.choices}>
        <PeriodButton period={period} onChange={setPeriod} />
        <ListButton
          testID={arbitrageIds.leverage}
          items={LEVERAGES}
          value={leverage}
          titleOf={(times) => $st('market_page_arbitrage_leverage', { leverage: times })}
          onChange={setLeverage}
        />
      </View>
      <ArbitrageHeader period={period} sort={sort} onSort={setSort} />
      <View style={styles.section}>
        <Text style={styles.title}>{$st('copy_trade_main_stream_title')}</Text>
      </View>
      {found
        .filter(({ base }) => isMainCoin(base))
        .map((funding) => (
          <FundingRow key={funding.base} funding={funding} period={period} onPress={choose} />
        ))}
      <View style={styles.section}>
        <Text style={styles.title}>{$st('market_coin_type_other')}</Text>
        <Text style={styles.tip}>
          {$st(isHighRisk ? 'fsa_other_coin_high_risk_tip' : 'fsa_other_coin_invest_limit')}
        </Text>
      </View>
    </>
  );
  // `rowHeight` must equal the height that `FundingRow` really takes, so both use
  // `FUNDING_ROW_HEIGHT`.
  return (
    <RowList
      rows={isHighRisk ? [] : found.filter(({ base }) => !isMainCoin(base))}
      rowHeight={FUNDING_ROW_HEIGHT}
      renderRow={renderRow}
      keyExtractor={({ base }) => base}
      header={header}
    />
  );
}
