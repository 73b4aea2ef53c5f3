import type { SafeDecimal } from '@/lib/common/SafeDecimal';

/** What three roundings of doubles can make of a quotient, as a fraction of it. */
const DOUBLE_ERROR = 5e-16;

/**
 * A figure in percent of a whole. Screens cut figures down to the places that they show, and would make 0.22 % of 0.023 in
 * 10, for which doubles give 0.22999999999999997: within their error the shorter number is the true one. Decimals tell
 * the same in thirty times the time, which counts at every price of every bot.
 */
export function percentOf(figure: SafeDecimal | number, whole: SafeDecimal | number): number {
  const percent = (Number(figure) * 100) / Number(whole);
  const shorter = Number(percent.toPrecision(15));
  return Math.abs(percent - shorter) <= Math.abs(percent) * DOUBLE_ERROR ? shorter : percent;
}

/** The same, but 0 of nothing. Elsewhere the result isn't finite then, and shows as unknown. */
export const guardedPercentOf = (figure: SafeDecimal | number, whole: number): number =>
  whole === 0 ? 0 : percentOf(figure, whole);

interface Invested {
  totalInvest?: number;
  investment?: number;
  highestInvestment?: number;
}

/**
 * What a bot's profit is measured by: the most that it ever had. A part of that may have been taken out, and the profit that
 * it made would count many times as much by the rest.
 */
export const mostInvested = ({ totalInvest, investment, highestInvestment = 0 }: Invested): number =>
  Math.max(totalInvest ?? investment ?? 0, highestInvestment);
