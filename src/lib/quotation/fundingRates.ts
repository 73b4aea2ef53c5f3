import type { Observable } from 'rxjs';
import { hosts } from '../common/dependency';
import { getDataWithCache } from '../common/localStorage';
import { ObservableUtils } from '../common/ObservableUtils';
import { poll, shareLatest } from '../common/polling';
import { requestWithRetry } from '../common/requestWithRetry';

/** What the holders of a perpetual contract pay each other. Rates are fractions in decimal texts. */
export interface FundingRate {
  symbol: string;
  base: string;
  quote: string;
  last_funding_fee_rate: string;
  next_funding_fee_time: number;
  average_1day: string;
  average_7days: string;
  average_30days: string;
  average_180days: string;
}

const ASK_EVERY = 30_000;

function publish(name: string, path: string, dataKey: string): Observable<FundingRate[]> {
  const refresh = () => ObservableUtils.get<FundingRate[]>(`${hosts().TRADE_HOST}/orders/${path}/`);
  const rates = () => getDataWithCache({ keyId: 'common_data', dataKey, refresh });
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
