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

/** The assets behind a leveraged token (its basket), and the limits for buying it. */
export interface LeveragedToken {
  minLeverage?: string;
  maxLeverage?: string;
  basketTime?: number;
  perpetual: string;
  usdt: string;
  /** Worth of the basket in USDT. */
  basketValue: string;
  /** The leverage with one decimal; nothing for an empty basket. */
  currentLeverage?: string;
  /** Most that one order may spend, in the quote coin. `accountQuota` is the most that an account may hold. */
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

/** How often forms read the limits (ms), so that the user doesn't meet a limit that the form hasn't shown. */
export const OFTEN = 5000;

/** The last answer for each pair, and when it arrived. */
const latest = new Map<string, { answer: LeveragedToken; time: number }>();

/** The last answer for a pair; nothing if it is older than a minute, since baskets and limits change. */
function recentAnswer(pair: string): LeveragedToken | undefined {
  const known = latest.get(pair);
  return known && Math.abs(Date.now() - known.time) < MINUTE ? known.answer : undefined;
}

/**
 * A leveraged token's current basket and limits, while the page is in front; nothing for other coins. After repeated
 * failures the last answer stays, and the next request goes out at its usual time. A form that replaces another one
 * begins with that form's answer, so that no order can slip through without its limits.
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

/** Coins whose leveraged tokens can always be bought. */
const NEVER_STUCK = 'BTC ETH ADA BNB DOT EOS ETC LINK LTC TRX XLM XMR XRP XTZ'.split(' ');

export const coinOfToken = (name: string): string => name.slice(0, -2);

/** The 2x token that users buy instead of a 3x token that is no longer sold. */
export function tokenInPlaceOf(base: string, isListed: (pair: PairName) => boolean): PairName | undefined {
  const coin = coinOfToken(base);
  if (!/3[PM]$/.test(base) || NEVER_STUCK.includes(coin)) return undefined;
  const other = { base: `${coin}2${base.slice(-1)}`, quote: 'USDT' };
  return isListed(other) ? other : undefined;
}

/**
 * Whether the user must pass a quiz before buying this token. Tokens of BTC and ETH need none: they are easy to
 * understand.
 */
export const needsQuiz = (base: string): boolean => !/^(BTC|ETH)/.test(base);

/** The name that users see for a leveraged token: "BTC3L" for "BTC3P". Other names stay as they are. */
export const convertLeverageToLS = (name: string): string => (/\d[PM]$/.test(name) ? parseBaseDisplay(name) : name);

/** The token for the other direction: "BTC3S" for "BTC3L". */
export const oppositeToken = (name: string): string => name.slice(0, -1) + (name.endsWith('L') ? 'S' : 'L');
