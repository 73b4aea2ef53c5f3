import { useMemo } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { usePageFocused } from '@/core/PageFocusManager';
import { useEverySecond } from '@/core/useSecondsLeft';
import { useFundingRateOf } from '@/lib/bot-trading/arbitrage/fundingRates';
import { now } from '@/lib/common/serverTime';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { type ArbitrageBot, isUsdtMargined, recordOf } from '../../arbitrageBot';
import type { ProfitDisplayType } from '../profitDisplay';
import {
  buildExpectedFundingFeeRecord,
  fillFundingFeeBlanks,
  type Income,
  lastSettledFunding,
  nextFundingAt,
} from './fundingPeriods';
import { groupIncomes } from './incomeGroups';
import { type IncomeRow, incomeRows } from './incomeRows';

const seconds = (): number => now() / 1000;

/**
 * Price by which a bot's coins are valued, as on its card: the price at the bot's end or, while the bot runs, the
 * current one. The current price is read once, so that past payments don't change.
 */
function useCoinPrice(bot: ArbitrageBot): number | undefined {
  const { closedPrice } = recordOf(bot);
  const ticker = useTicker(closedPrice ? undefined : bot.base, bot.quote, true);
  return closedPrice || ticker?.latest;
}

/** The next funding fee; nothing for a bot that has ended. */
function useExpectedFunding(bot: ArbitrageBot): Income | undefined {
  const isRunning = bot.state === ExchangeOrderStatus.submitted;
  const { swapBase, swapQuote } = recordOf(bot);
  const price = useTicker(isRunning ? swapBase : undefined, swapQuote, true)?.latest;
  const isActive = usePageFocused() && isRunning;
  const funding = useFundingRateOf(bot.base, { coinMargined: !isUsdtMargined(bot), enabled: isActive });
  const time = useEverySecond(() => nextFundingAt(seconds()), isActive);
  const rate = funding?.last_funding_fee_rate;
  return useMemo(
    () => (isRunning ? buildExpectedFundingFeeRecord(bot, time, price, rate) : undefined),
    [bot, isRunning, time, price, rate],
  );
}

/**
 * Rows for the list of a bot's payments: with the next funding fee, with times at which none was paid, and with
 * payments of one operation in one row.
 */
export function useFSAIncomeDataSource(
  bot: ArbitrageBot,
  records: readonly Income[],
  display: ProfitDisplayType,
): readonly IncomeRow[] {
  const $st = useStr();
  const { base, quote } = bot;
  const { investment } = recordOf(bot);
  const price = useCoinPrice(bot);
  const expected = useExpectedFunding(bot);
  const settled = useEverySecond(() => lastSettledFunding(seconds()));
  const groups = useMemo(
    () => groupIncomes(fillFundingFeeBlanks(expected ? [expected, ...records] : records, settled)),
    [expected, records, settled],
  );
  return useMemo(
    () => incomeRows(groups, { investment, display, price, base, quote }, $st),
    [groups, investment, display, price, base, quote, $st],
  );
}
