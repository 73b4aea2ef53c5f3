import { distinctUntilChanged, filter, interval, map, type Observable, Subject } from 'rxjs';
import { hosts } from '../common/dependency';
import { followByReading, type Live } from '../common/follow';
import { getDataWithCache } from '../common/localStorage';
import { ObservableUtils } from '../common/ObservableUtils';
import { shareLatest } from '../common/polling';
import { listOf, number, type ReadBy, recordOf, text } from '../common/readers';

const readRates = listOf(
  recordOf(
    {
      symbol: text,
      base: text,
      quote: text,
      last_funding_fee_rate: text,
      next_funding_fee_time: number,
      average_1day: text,
      average_7days: text,
      average_30days: text,
      average_180days: text,
    },
    'base',
    'last_funding_fee_rate',
  ),
);
/** Funding rate of a perpetual contract, which its holders pay each other. Rates are fractions, as decimal texts. */
export type FundingRate = ReadBy<typeof readRates>[number];

const ASK_EVERY = 30_000;

interface FundingRates {
  /** The stored rates first, then fresh ones every half minute. */
  live: Observable<Live<FundingRate[]>>;
  reload: () => void;
}

function publish(name: string, path: string, dataKey: string): FundingRates {
  const refresh = () => ObservableUtils.get(`${hosts().TRADE_HOST}/orders/${path}/`);
  const read = () =>
    getDataWithCache({ keyId: 'common_data', dataKey, refresh }).pipe(map((list) => readRates(list) ?? []));
  const reloads = new Subject<void>();
  const live = followByReading({ name, read, news: interval(ASK_EVERY), reloads }).pipe(shareLatest());
  return { live, reload: () => reloads.next() };
}

/** Funding rates of contracts that are settled in USDT. */
export const fundingRates = publish('FundingRateRequest', 'funding_fee_rates', 'fsa_funding_fee_rate');

/** Funding rates of contracts that are settled in the coin itself. */
export const coinMarginedFundingRates = publish(
  'CMFundingRateRequest',
  'coin_margined_funding_fee_rates',
  'cm_fsa_funding_fee_rate',
);

const knownRates = ({ live }: FundingRates): Observable<FundingRate[]> =>
  live.pipe(
    map(({ data }) => data),
    filter((rates) => rates !== undefined),
    distinctUntilChanged(),
  );

export const FundingRatePublish$ = knownRates(fundingRates);
export const CMFundingRatePublish$ = knownRates(coinMarginedFundingRates);
