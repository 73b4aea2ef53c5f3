import { NumberCommonUtils } from '@/lib/common/NumberCommonUtils';
import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { OrderIncome } from '@/lib/trade/api/arbitrage';
import { FSAIncomeType } from '@/lib/trade/wireArbitrage';
import { type ArbitrageBot, isUsdtMargined, recordOf } from '../../arbitrageBot';

/** Types of rows that the app adds by itself: the next funding fee, and a time at which no fee was paid. */
export const BuiltIncomeType = { expected: 'funding_fee_expect', blank: 'funding_fee_blank' } as const;

export type Income = Pick<OrderIncome, 'incomeId' | 'timestamp' | 'income_type' | 'coin' | 'amount' | 'external_id'>;

/** Seconds between two funding fees, which are paid at 00:00, 08:00 and 16:00 UTC. */
const PERIOD = 8 * 3600;
/** Seconds that a funding fee may come early or late. */
const TOLERANCE = 3000;

const FUNDING: readonly string[] = [FSAIncomeType.fundingFee, BuiltIncomeType.expected];
export const isFunding = (type: string): boolean => FUNDING.includes(type);

export const nextFundingAt = (now: number): number => Math.ceil(now / PERIOD) * PERIOD;
/** Time of the latest funding fee that must have come by now. */
export const lastSettledFunding = (now: number): number => Math.floor((now - TOLERANCE) / PERIOD) * PERIOD;

/** Funding fee that the last rate would bring; empty while a figure for it isn't known. */
function expectedAmount(bot: ArbitrageBot, price: DecimalInput, rate: DecimalInput): string {
  const known = SafeDecimal.known(price);
  const { swapPosition, swapOpenPrice } = recordOf(bot);
  if (!known?.gt(0) || !SafeDecimal.known(rate)) return '';
  const size = SafeDecimal.abs(swapPosition);
  if (isUsdtMargined(bot)) return NumberCommonUtils.formatterDecimalToStr(size.mul(known).mul(rate), 6);
  // Coin-margined contracts are worth fixed dollars, whatever the coin costs now.
  const dollars = size.mul(swapOpenPrice);
  return dollars.isZero() ? '' : NumberCommonUtils.formatterDecimalToStr(dollars.div(known).mul(rate), 8);
}

/** The next funding fee of a running bot, as a record for the list. */
export const buildExpectedFundingFeeRecord = (
  bot: ArbitrageBot,
  time: number,
  price: DecimalInput,
  rate: DecimalInput,
): Income => ({
  income_type: BuiltIncomeType.expected,
  timestamp: time,
  coin: isUsdtMargined(bot) ? bot.quote : bot.base,
  amount: expectedAmount(bot, price, rate),
});

/** Adds rows for times at which no funding fee was paid, as far back as the records reach. Newest first. */
export function fillFundingFeeBlanks(records: readonly Income[], lastSettled: number): readonly Income[] {
  const fundings = records.filter(({ income_type: type }) => isFunding(type));
  const [latest] = fundings;
  const oldest = records.at(-1);
  if (!latest || !oldest) return records;
  const blanks: Income[] = [];
  for (let time = latest.timestamp - PERIOD; time > oldest.timestamp; time -= PERIOD) {
    const isPaid = fundings.some(({ timestamp }) => Math.abs(timestamp - time) < TOLERANCE);
    // The latest fee may still be on its way.
    if (isPaid || time > lastSettled + TOLERANCE) continue;
    blanks.push({ income_type: BuiltIncomeType.blank, timestamp: time, coin: latest.coin, amount: '0' });
  }
  return [...records, ...blanks].sort(
    (one, other) => other.timestamp - one.timestamp || other.income_type.length - one.income_type.length,
  );
}
