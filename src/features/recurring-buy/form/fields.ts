import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { TimeOfDay } from './startTime';

export interface RecurringFields {
  /** Seconds between two buys. */
  interval: number;
  /** Cost of each buy, in the quote coin. */
  amount: string;
  /** Time of the first buy; absent for a start at once. */
  start?: TimeOfDay;
  hasLimit: boolean;
  /** Highest price at which the bot buys. */
  limit: string;
  stakes: boolean;
  agreesToStaking: boolean;
}

export const EMPTY_FIELDS: RecurringFields = {
  interval: 600,
  amount: '',
  hasLimit: false,
  limit: '',
  stakes: true,
  agreesToStaking: true,
};

/** A figure as plain text, for fields and requests: "50." becomes "50". Empty for 0 and for no figure. */
export const written = (figure: DecimalInput): string => {
  const decimal = new SafeDecimal(figure);
  return decimal.gt(0) ? decimal.toString() : '';
};

/** Fields of a form that copies another bot. The start time isn't copied. */
export function followedFields(order: ExchangeOrder | undefined): RecurringFields {
  if (order?.orderType === ExchangeOrderType.aip) {
    const { interval, perVolume } = order.exchangeAIPOrder;
    return { ...EMPTY_FIELDS, interval: interval || EMPTY_FIELDS.interval, amount: written(perVolume) };
  }
  if (order?.orderType !== ExchangeOrderType.enhanced_aip) return EMPTY_FIELDS;
  const { coins, enableStaking } = order.exchangeEnhancedAipOrder;
  const [coin] = coins;
  const limit = written(coin?.priceLimit);
  return {
    ...EMPTY_FIELDS,
    interval: coin?.interval || EMPTY_FIELDS.interval,
    amount: written(coin?.perVolume),
    hasLimit: limit !== '',
    limit,
    stakes: enableStaking !== false,
  };
}

const STAKED_COINS: readonly string[] = ['ETH', 'SOL'];

/** Whether the exchange pays interest on a coin that it has bought. */
export const canStake = (base: string): boolean => STAKED_COINS.includes(base);

/** Request that starts the bot. */
export const requestOf = (
  { interval, amount, hasLimit, limit }: RecurringFields,
  { base, quote }: PairName,
  { stakes, startTime }: { stakes: boolean; startTime: number },
) => ({
  type: ExchangeOrderType.enhanced_aip,
  quote,
  quote_total_investment: '0',
  enable_staking: stakes,
  /** Time of the first buy; 0 for a start at once. */
  trigger_time: startTime,
  portfolio: [
    {
      base,
      interval: String(interval),
      per_volume: written(amount),
      price_limit: (hasLimit && written(limit)) || undefined,
    },
  ],
});
