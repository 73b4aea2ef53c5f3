import { type DecimalInput, SafeDecimal } from '@/lib/common/SafeDecimal';
import type { PairName } from '@/lib/quotation/symbolRecord';
import type { ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { TimeOfDay } from './startTime';

/** What people enter to set up a recurring buy. */
export interface RecurringFields {
  /** Seconds between two buys. */
  interval: number;
  /** Of each buy, in the quote coin. */
  amount: string;
  /** Absent for a start at once. */
  start?: TimeOfDay;
  hasLimit: boolean;
  /** The highest price at which it buys. */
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

/** As people would type it, and services read it: "50." is 50. Nothing for none. */
export const written = (figure: DecimalInput): string => {
  const decimal = new SafeDecimal(figure);
  return decimal.gt(0) ? decimal.toString() : '';
};

/** What a form begins with that makes a bot after another one. When to begin everybody says for themselves. */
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

/** The bot as the trade service takes it. */
export const requestOf = (
  { interval, amount, hasLimit, limit }: RecurringFields,
  { base, quote }: PairName,
  { stakes, startTime }: { stakes: boolean; startTime: number },
) => ({
  type: ExchangeOrderType.enhanced_aip,
  quote,
  quote_total_investment: '0',
  enable_staking: stakes,
  /** 0 for at once. */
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
