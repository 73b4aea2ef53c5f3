import type { SafeDecimal } from '@/lib/common/SafeDecimal';

/** Largest error that three roundings of floating-point numbers can cause, as a fraction of the result. */
const DOUBLE_ERROR = 5e-16;

/**
 * A figure in percent of a whole. Screens cut off decimals, and would show 0.22 % for 0.023 in 10, where floating-point
 * numbers give 0.22999999999999997: within their error the shorter number is the true one. Exact decimals would take
 * thirty times as long, which matters at every price of every bot.
 */
export function percentOf(figure: SafeDecimal | number, whole: SafeDecimal | number): number {
  const percent = (Number(figure) * 100) / Number(whole);
  const shorter = Number(percent.toPrecision(15));
  return Math.abs(percent - shorter) <= Math.abs(percent) * DOUBLE_ERROR ? shorter : percent;
}

/**
 * A figure in percent of a whole, and 0 for a whole of 0, where `percentOf` gives no finite number and screens show
 * "--".
 */
export const guardedPercentOf = (figure: SafeDecimal | number, whole: number): number =>
  whole === 0 ? 0 : percentOf(figure, whole);

interface Invested {
  totalInvest?: number;
  investment?: number;
  highestInvestment?: number;
}

/**
 * The highest investment that a bot ever had, by which its profit is measured. Once money was taken out, earlier profit
 * would look many times too high beside the investment that is left.
 */
export const mostInvested = ({ totalInvest, investment, highestInvestment = 0 }: Invested): number =>
  Math.max(totalInvest ?? investment ?? 0, highestInvestment);
