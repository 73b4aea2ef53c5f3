import { useMemo } from 'react';
import { catchError, EMPTY, filter, map, type Observable } from 'rxjs';
import { percentText } from '@/lib/common/figures';
import { poll } from '../../common/polling';
import { SafeDecimal } from '../../common/SafeDecimal';
import { useLatest } from '../../common/streamHooks';
import { CMFundingRatePublish$, type FundingRate, FundingRatePublish$ } from '../../quotation/fundingRates';
import type { PairName } from '../../quotation/symbolRecord';
import { futureApi } from '../../trade/api/futureApi';
import { FUNDING_PERIODS_A_YEAR } from '../../trade/orderModel/arbitrage';

const AVERAGES = ['average_1day', 'average_7days', 'average_30days', 'average_180days'] as const;

/** An index, no coin that could be bought. */
const NO_COIN = 'DEFI';

/** The averages of a contract, scaled. One that isn't known stays so. */
function scaled(rate: FundingRate, scale: (average: SafeDecimal) => SafeDecimal): FundingRate {
  const averages = AVERAGES.flatMap((name) => {
    const average = SafeDecimal.known(rate[name]);
    return average ? [[name, scale(average).toString()]] : [];
  });
  return { ...rate, ...Object.fromEntries(averages) };
}

/** The funding rates, their averages as what they would earn in a year. */
const getFundingFeeRateHistoriesOb = (coinMargined: boolean): Observable<FundingRate[]> =>
  (coinMargined ? CMFundingRatePublish$ : FundingRatePublish$).pipe(
    filter((rates) => rates.length > 0),
    map((rates) =>
      rates
        .filter(({ base }) => base !== NO_COIN)
        .map((rate) => scaled(rate, (average) => average.mul(FUNDING_PERIODS_A_YEAR))),
    ),
  );

/** What an investment earns of it: with a leverage of L, L parts in L + 1 are in the position. */
export const withLeverage = (rates: readonly FundingRate[], leverage: number): FundingRate[] =>
  rates.map((rate) => scaled(rate, (average) => average.mul(leverage).div(leverage + 1)));

interface Options {
  coinMargined?: boolean;
  /** Of the bot that would earn them; without it the rates are those of the contract. */
  leverage?: number;
  enabled?: boolean;
}

/** What arbitrage earns with each contract in a year; nothing until it is known. */
export function useArbitrageFundingFeeRateHistories(options: Options = {}): readonly FundingRate[] | undefined {
  const { coinMargined = false, leverage, enabled = true } = options;
  const stream = useMemo(
    () => (enabled ? getFundingFeeRateHistoriesOb(coinMargined) : undefined),
    [coinMargined, enabled],
  );
  const rates = useLatest(stream, String(coinMargined));
  return useMemo(() => (rates && leverage ? withLeverage(rates, leverage) : rates), [rates, leverage]);
}

/** The same of one coin's contract. */
export function useFundingRateOf(base: string | undefined, options: Options = {}): FundingRate | undefined {
  const rates = useArbitrageFundingFeeRateHistories(options);
  return useMemo(() => rates?.find((rate) => rate.base === base), [rates, base]);
}

/** A rate as people read it: "0.0100%". */
export const fundingRateText = (rate: string | undefined): string =>
  percentText(SafeDecimal.known(rate)?.mul(100), { places: 4 });

const ASK_EVERY = 10_000;

/** What the holders of one contract paid each other last. A question without an answer changes nothing. */
export function useFutureFundingRate({ base, quote }: PairName, enabled: boolean): string | undefined {
  const stream = useMemo(() => {
    if (!enabled || !base || !quote) return undefined;
    const ask = () => futureApi.getLastFundingRate(base, quote).pipe(catchError(() => EMPTY));
    return poll(ASK_EVERY, ask).pipe(
      map(([last]) => last?.last_funding_rate),
      filter((rate) => rate !== undefined),
    );
  }, [base, quote, enabled]);
  return useLatest(stream, `${base}/${quote}`);
}
