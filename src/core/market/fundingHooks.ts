import { useMemo } from 'react';
import { map } from 'rxjs';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { useLatest } from '@/lib/common/streamHooks';
import { CMFundingRatePublish$, type FundingRate, FundingRatePublish$ } from '@/lib/quotation/fundingRates';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';
import { DateFormatter } from '../i18n/DateFormatter';
import { usePageFocused } from '../PageFocusManager';
import { useEverySecond } from '../useSecondsLeft';

const CYCLE = 8 * 3_600_000;

/**
 * Time until the holders of a contract next pay each other funding, such as "07:59:59". They do so every eight hours.
 */
export function fundingCountdown(next: number | undefined, time: number): string {
  return DateFormatter.getCountdown(next && next > time ? next - time : CYCLE - (time % CYCLE));
}

/**
 * The next funding rate that the holders of a perpetual contract pay each other, and the time until then: "0.0100% /
 * 07:59:59".
 */
export function useFundingDisplay({
  base,
  baseDisplay,
  quote,
  isSpot,
}: Pick<SymbolRecord, 'base' | 'baseDisplay' | 'quote' | 'isSpot'>): string {
  const isFocused = usePageFocused() && !isSpot;
  const isCoinMargined = base.endsWith('.CMSWAP');
  const name = `${baseDisplay}/${isCoinMargined ? 'USD' : quote}`;
  const stream = useMemo(() => {
    const find = (rates: FundingRate[]) => rates.find(({ symbol }) => symbol === name);
    return isFocused ? (isCoinMargined ? CMFundingRatePublish$ : FundingRatePublish$).pipe(map(find)) : undefined;
  }, [isFocused, isCoinMargined, name]);
  const rate = useLatest(stream, name);
  const countdown = useEverySecond(() => fundingCountdown(rate?.next_funding_fee_time, now()), isFocused);
  const percent = SafeDecimal.known(rate?.last_funding_fee_rate)?.mul(100);
  return `${percentText(percent, { places: 4 })} / ${countdown}`;
}
