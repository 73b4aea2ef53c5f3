/*
 * Turns the computed investment of an infinity grid into what its form tells the user: an error,
 * two facts about the balance and the shortfall. Everything is read from the same
 * InfinityUserParams, so nothing is requested or stored here.
 */
import { shortfallOf } from '@/features/bots';
import { balanceError } from '@/lib/bot-trading/balanceError';
import type { InfinityUserParams } from '@/lib/bot-trading/grid/GridInfinityProcessor';
import { isSet } from '@/lib/bot-trading/isSet';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import type { TextLookup } from '@/lib/trade/serverErrors/serviceError';

/** Error of the investment while it is typed. */
export function investError(
  { investState, minInvest, totalAvailable, symbol }: InfinityUserParams,
  $st: TextLookup,
): string | undefined {
  // The minimum is rounded up, because rounding down could name an amount that is still too small.
  if (investState.state === 'small') {
    return $st('trading_invest_need_more_than', {
      invest: amountText(minInvest, symbol.quote, { rounding: SafeDecimal.ROUND_CEIL }),
    });
  }
  // Any state other than small or large gives no error.
  return investState.state === 'large' ? balanceError(totalAvailable, minInvest, $st) : undefined;
}

/** Facts below the investment: the available balance, and what the grid needs. */
export function investFacts(params: InfinityUserParams, $st: TextLookup): { title: string; value: string }[] {
  const { totalAvailable, minInvest, symbol } = params;
  const least = isSet(minInvest) ? minInvest : undefined;
  return [
    { title: $st('grid_form_available'), value: amountText(totalAvailable, symbol.quote) },
    { title: $st('grid_form_least'), value: amountText(least, symbol.quote, { rounding: SafeDecimal.ROUND_CEIL }) },
  ];
}

/**
 * The order of the amounts matters: available, then entered, then least.
 */
export const investShortfall = ({ totalAvailable, minInvest, invest, symbol }: InfinityUserParams) =>
  shortfallOf(symbol.quote, totalAvailable, invest, minInvest);
