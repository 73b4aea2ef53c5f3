import { useMemo } from 'react';
import { catchError, EMPTY, map, type Observable, tap } from 'rxjs';
import { MINUTE } from '@/lib/common/durations';
import { poll } from '@/lib/common/polling';
import { expecting, number, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useLatest } from '@/lib/common/streamHooks';
import type { PairName, SymbolRecord } from '@/lib/quotation/symbolRecord';
import { ask } from '@/lib/trade/api/calls';
import { parseBaseDisplay } from '@/lib/trade/symbolNames';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { LEVERAGED_TOKEN_PATHS, type WireLeveragedToken } from '@/lib/trade/wireLeveragedTokens';
import { getHostConfig } from '../host/HostConfig';
import { usePageFocused } from '../PageFocusManager';

/** What stands behind one token, and how much of it people may have. */
export interface LeveragedToken {
  minLeverage?: string;
  maxLeverage?: string;
  basketTime?: number;
  perpetual: string;
  usdt: string;
  /** In dollars. */
  basketValue: string;
  /** One decimal; nothing for an empty basket. */
  currentLeverage?: string;
  /** The most that one order may spend, and the most that an account may hold, in the quote coin. */
  quota?: string;
  accountQuota?: string;
}

const readWire = recordOf({
  mark: text,
  perpetual: text,
  usdt: text,
  minLeverage: text,
  maxLeverage: text,
  basketTime: number,
  quota: text,
  accountQuota: text,
});

export function readLeveragedToken(wire: unknown, places: number): LeveragedToken {
  const { mark = '', perpetual = '', usdt = '', ...rest } = expecting(readWire)(wire);
  const position = SafeDecimal.mul(mark, perpetual);
  const basketValue = position.add(usdt).toFixed(places);
  const leverage = position.div(basketValue).abs();
  return {
    ...rest,
    perpetual,
    usdt: new SafeDecimal(usdt).toFixed(places),
    basketValue,
    currentLeverage: leverage.isFinite() && !new SafeDecimal(basketValue).isZero() ? leverage.toFixed(1) : undefined,
  };
}

const queryToken = ({ base, quote, precision }: SymbolRecord): Observable<LeveragedToken> =>
  ask<WireLeveragedToken>(getHostConfig().tradeRPCHost + LEVERAGED_TOKEN_PATHS.information, {
    exchange: ExchangeID.VURUDUZ2,
    base,
    quote,
  }).pipe(map((wire) => readLeveragedToken(wire, precision)));

/** For forms: people must not meet a limit that they haven't seen. */
export const OFTEN = 5000;

/** The last answer for each pair, and when it came. */
const latest = new Map<string, { answer: LeveragedToken; time: number }>();

/** The last answer for a pair; nothing if it is old, since baskets and limits change. */
function recentAnswer(pair: string): LeveragedToken | undefined {
  const known = latest.get(pair);
  return known && Math.abs(Date.now() - known.time) < MINUTE ? known.answer : undefined;
}

/**
 * A token's basket and limits as they stand now, while the page is in front; nothing for other coins. A question that
 * fails again and again leaves the last answer in place, and the next one comes at its time. A form that takes another
 * one's place begins with the answer which that had: no order slips through between the two without its limits.
 */
export function useLeverageInfo(symbol: SymbolRecord, every = MINUTE): LeveragedToken | undefined {
  const isActive = usePageFocused() && symbol.isLeverage;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the pair's name tells when it is another one
  const answers = useMemo(() => {
    const ask = () =>
      requestWithRetry(() => queryToken(symbol), { name: 'leveraged_token', maxRetryCount: 3 }).pipe(
        tap((answer) => latest.set(symbol.symbol, { answer, time: Date.now() })),
        catchError(() => EMPTY),
      );
    return isActive ? poll(every, ask) : undefined;
  }, [isActive, symbol.symbol, every]);
  return useLatest(answers, symbol.symbol) ?? recentAnswer(symbol.symbol);
}

/** Tokens of these coins can always be bought. */
const NEVER_STUCK = 'BTC ETH ADA BNB DOT EOS ETC LINK LTC TRX XLM XMR XRP XTZ'.split(' ');

export const coinOfToken = (name: string): string => name.slice(0, -2);

/** The 2x token that people buy in place of a 3x one that nobody can buy any more. */
export function tokenInPlaceOf(base: string, isListed: (pair: PairName) => boolean): PairName | undefined {
  const coin = coinOfToken(base);
  if (!/3[PM]$/.test(base) || NEVER_STUCK.includes(coin)) return undefined;
  const other = { base: `${coin}2${base.slice(-1)}`, quote: 'USDT' };
  return isListed(other) ? other : undefined;
}

/** Everybody knows what these follow. */
export const needsQuiz = (base: string): boolean => !/^(BTC|ETH)/.test(base);

/** What people read for a token: "BTC3L" for "BTC3P". Other names stay as they are. */
export const convertLeverageToLS = (name: string): string => (/\d[PM]$/.test(name) ? parseBaseDisplay(name) : name);

/** "BTC3L" and "BTC3S" go opposite ways. */
export const oppositeToken = (name: string): string => name.slice(0, -1) + (name.endsWith('L') ? 'S' : 'L');
