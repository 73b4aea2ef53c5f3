import { useMemo } from 'react';
import { catchError, EMPTY, filter, map } from 'rxjs';
import { percentText } from '@/lib/common/figures';
import { poll } from '../../common/polling';
import { SafeDecimal } from '../../common/SafeDecimal';
import { useLatest } from '../../common/streamHooks';
import { coinMarginedFundingRates, type FundingRate, fundingRates } from '../../quotation/fundingRates';
import type { PairName } from '../../quotation/symbolRecord';
import { futureApi } from '../../trade/api/futureApi';
import { FUNDING_PERIODS_A_YEAR } from '../../trade/orderModel/arbitrage';

const AVERAGES = ['average_1day', 'average_7days', 'average_30days', 'average_180days'] as const;

/** Name of an index among the coins: it can't be bought. */
const NO_COIN = 'DEFI';

/** Changes the averages of a contract's funding rate. An average that isn't known stays unknown. */
function scaled(rate: FundingRate, scale: (average: SafeDecimal) => SafeDecimal): FundingRate {
  const averages = AVERAGES.flatMap((name) => {
    const average = SafeDecimal.known(rate[name]);
    return average ? [[name, scale(average).toString()]] : [];
  });
  return { ...rate, ...Object.fromEntries(averages) };
}

/** Average funding rates, scaled to a year. */
const yearly = (rates: readonly FundingRate[]): FundingRate[] =>
  rates
    .filter(({ base }) => base !== NO_COIN)
    .map((rate) => scaled(rate, (average) => average.mul(FUNDING_PERIODS_A_YEAR)));

/** Funding rates as a part of the whole investment: with a leverage of L, L parts in L + 1 are in the position. */
export const withLeverage = (rates: readonly FundingRate[], leverage: number): FundingRate[] =>
  rates.map((rate) => scaled(rate, (average) => average.mul(leverage).div(leverage + 1)));

interface Options {
  coinMargined?: boolean;
  /** Leverage of the bot that would earn the rates; without it the rates are those of the contract. */
  leverage?: number;
  enabled?: boolean;
}

/** Yearly return of arbitrage with each contract, for pages that show it. */
export function useFundingRates({ coinMargined = false, leverage, enabled = true }: Options = {}) {
  const { live, reload } = coinMargined ? coinMarginedFundingRates : fundingRates;
  const { data: rates, failure } = useLatest(enabled ? live : undefined, String(coinMargined)) ?? {};
  const data = useMemo(() => {
    if (!rates?.length) return undefined;
    return leverage ? withLeverage(yearly(rates), leverage) : yearly(rates);
  }, [rates, leverage]);
  return { data, failure, reload };
}

/** The data of `useFundingRates` alone; undefined until it is known. */
export const useArbitrageFundingFeeRateHistories = (options?: Options): readonly FundingRate[] | undefined =>
  useFundingRates(options).data;

/** Yearly return of arbitrage with one coin's contract. */
export function useFundingRateOf(base: string | undefined, options: Options = {}): FundingRate | undefined {
  const rates = useArbitrageFundingFeeRateHistories(options);
  return useMemo(() => rates?.find((rate) => rate.base === base), [rates, base]);
}

/** A funding rate as users read it: "0.0100%". */
export const fundingRateText = (rate: string | undefined): string =>
  percentText(SafeDecimal.known(rate)?.mul(100), { places: 4 });

const ASK_EVERY = 10_000;

/** Last funding rate that the holders of one contract paid each other. A request without an answer changes nothing. */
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
