/*
 * Asks for suggested settings for a list of pairs and condenses the answers into one set per type
 * of risk. The hook turns the pairs into a text, asks the service again only when that text or the
 * API object changes, and merges whatever pairs have arrived. Loading state and error pass through
 * unchanged.
 */
import { useMemo } from 'react';
import { SafeDecimal } from '../../common/SafeDecimal';
import { useLatest } from '../../common/streamHooks';
import type { PairName } from '../../quotation/symbolRecord';
import type { TradeAPI } from '../../trade/api/TradeAPI';
import type { WireMartingaleAdvice, WirePairAdvice } from '../../trade/wireAdvice';
import { MartingalePriceScaleType } from '../../trade/wireBotSettings';
import type { WireAmount } from '../../trade/wireRecords';
import { type Asked, askService } from './serviceHooks';

/** Suggested settings for several coins at once, as decimal texts. */
export interface MultiAdvice
  extends Record<
    'name' | 'type' | 'volume_scale' | 'safety_orders' | 'price_scale_type' | 'price_scale_param' | 'take_profit_ratio',
    string
  > {
  /** Equal to `price_scale_param`. */
  price_scale: string;
}

/** Middle one of the sorted values, or the mean of the two in the middle. */
export function median(values: readonly WireAmount[]): string {
  // Comparing decimals matters, since as texts "10" would come before "9". `map` makes a new
  // array, so sorting leaves the caller's values in place.
  const sorted = values.map((value) => new SafeDecimal(value)).sort((one, other) => one.comparedTo(other));
  // Three values give slice(1, 2), the single middle one; four give slice(1, 3), the two whose
  // mean is taken.
  const middle = sorted.slice(Math.ceil(sorted.length / 2) - 1, Math.floor(sorted.length / 2) + 1);
  return SafeDecimal.sum(middle).div(middle.length).toString();
}

/**
 * Suggested settings for several pairs together: for each taste of risk, the middle of what is suggested for the single
 * pairs.
 */
function mergeAdvice(pairs: readonly WirePairAdvice[]): MultiAdvice[] {
  const types = new Set(pairs.flatMap(({ strategies }) => strategies.map(({ type }) => type)));
  return [...types].map((type) => {
    // A pair without this type adds nothing. At least one set is found, because the type itself
    // came from one of the pairs.
    const sets = pairs.flatMap(({ strategies }) => strategies.find((set) => set.type === type) ?? []);
    const middle = (field: Exclude<keyof WireMartingaleAdvice, 'name' | 'type'>) =>
      median(sets.map((set) => set[field]));
    return {
      name: sets[0]?.name ?? '',
      type,
      volume_scale: middle('volume_scale'),
      safety_orders: middle('safety_orders'),
      price_scale_type: MartingalePriceScaleType.percentage,
      price_scale_param: middle('price_scale_param'),
      price_scale: middle('price_scale_param'),
      take_profit_ratio: middle('take_profit_ratio'),
    };
  });
}

/**
 * One shared array keeps its identity between renders, so `mergeAdvice` doesn't run again while
 * there is no answer.
 */
const NO_PAIRS: WirePairAdvice[] = [];

export function useMTGMultiAIInfo(tradeApi: TradeAPI, symbols: readonly PairName[]): Asked<MultiAdvice[]> {
  // As a text, the question stays equal when a caller passes a new array with the same pairs in
  // the same order.
  const question = symbols.length > 0 ? JSON.stringify(symbols.map(({ base, quote }) => ({ base, quote }))) : '';
  const answers = useMemo(
    () =>
      question
        ? askService(
            'martingale advice',
            () => tradeApi.requestMTGMultiAIStrategyWithSymbols(JSON.parse(question)),
            NO_PAIRS,
          )
        : undefined,
    [tradeApi, question],
  );
  const [pairs, isLoading, error] = useLatest<Asked<WirePairAdvice[]>>(answers, question) ?? [NO_PAIRS, true, ''];
  return [useMemo(() => mergeAdvice(pairs), [pairs]), isLoading, error];
}
