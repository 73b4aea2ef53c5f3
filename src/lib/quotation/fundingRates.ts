import { map, type Observable } from 'rxjs';
import { hosts } from '../common/dependency';
import { getDataWithCache } from '../common/localStorage';
import { ObservableUtils } from '../common/ObservableUtils';
import { poll, shareLatest } from '../common/polling';
import { listOf, number, type ReadBy, recordOf, text } from '../common/readers';
import { requestWithRetry } from '../common/requestWithRetry';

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
/** What the holders of a perpetual contract pay each other. Rates are fractions in decimal texts. */
export type FundingRate = ReadBy<typeof readRates>[number];

const ASK_EVERY = 30_000;

function publish(name: string, path: string, dataKey: string): Observable<FundingRate[]> {
  const refresh = () => ObservableUtils.get(`${hosts().TRADE_HOST}/orders/${path}/`);
  const rates = () =>
    getDataWithCache({ keyId: 'common_data', dataKey, refresh }).pipe(map((list) => readRates(list) ?? []));
  return poll(ASK_EVERY, () => requestWithRetry(rates, { name })).pipe(shareLatest());
}

/** Of contracts settled in USDT: the rates of the last run first, then those of every half minute. */
export const FundingRatePublish$ = publish('FundingRateRequest', 'funding_fee_rates', 'fsa_funding_fee_rate');

/** Of contracts settled in the coin itself. */
export const CMFundingRatePublish$ = publish(
  'CMFundingRateRequest',
  'coin_margined_funding_fee_rates',
  'cm_fsa_funding_fee_rate',
);
