import { SafeDecimal } from '../common/SafeDecimal';
import { BALANCE_TYPE_V2, type BalanceRow } from './balanceRecords';

/** A balance with its worth, absent while that is unknown. Amounts are decimal texts. */
export interface BalanceCurrencyRow {
  base: string;
  baseDisplay: string;
  fullName: string;
  quantity: string;
  frozen: string;
  available: string;
  USD?: string;
  BTC?: string;
  USDPrice?: number;
  BTCPrice?: number;
  USDPriceChange?: number;
  balanceType?: BALANCE_TYPE_V2;
  unrealizedProfit?: string;
}

export interface BalanceGroup {
  totalUSD: string;
  totalBTC: string;
  balances: BalanceCurrencyRow[];
}

const GROUPS = {
  trade: BALANCE_TYPE_V2.TRADE,
  debt: BALANCE_TYPE_V2.DEBT,
  arbitrageStrategy: BALANCE_TYPE_V2.ARBITRAGE_STRATEGY,
  swap: BALANCE_TYPE_V2.SWAP,
  cmSwap: BALANCE_TYPE_V2.CM_SWAP,
  deposit: BALANCE_TYPE_V2.DEPOSIT,
  dual: BALANCE_TYPE_V2.DUAL,
  dualAuto: BALANCE_TYPE_V2.DUAL_AUTO,
  moduleFinance: BALANCE_TYPE_V2.MODULE_FINANCE,
} as const;

export type BalanceGroups = Record<keyof typeof GROUPS, BalanceGroup>;

/** Kinds of balances that keep the order of the service. */
const UNSORTED: readonly BALANCE_TYPE_V2[] = [
  BALANCE_TYPE_V2.DUAL,
  BALANCE_TYPE_V2.DUAL_AUTO,
  BALANCE_TYPE_V2.MODULE_FINANCE,
];

/** Kinds of balances that are already counted with the product through which they were invested. */
const COUNTED_ELSEWHERE: readonly BALANCE_TYPE_V2[] = [BALANCE_TYPE_V2.DUAL_AUTO, BALANCE_TYPE_V2.MODULE_FINANCE];

const worth = (amount: string, price: number | undefined): string | undefined =>
  price === undefined ? undefined : SafeDecimal.mul(amount, price).toString();
/** Sum of the known values. */
const sum = (values: (string | undefined)[]): string => SafeDecimal.sum(values).toString();

function toCurrencyRow(row: BalanceRow): BalanceCurrencyRow {
  const isDebt = row.balanceType === BALANCE_TYPE_V2.DEBT;
  return {
    base: row.currency,
    baseDisplay: row.currencyAlias,
    fullName: row.fullName,
    quantity: row.balance,
    frozen: isDebt ? row.available : row.frozen,
    available: isDebt ? '0' : row.available,
    USD: worth(row.balance, row.usdPrice),
    BTC: worth(row.balance, row.btcPrice),
    USDPrice: row.usdPrice,
    BTCPrice: row.btcPrice,
    USDPriceChange: row.usdChangePercent,
    balanceType: row.balanceType,
    unrealizedProfit: row.unrealizedProfit,
  };
}

function groupOf(type: BALANCE_TYPE_V2, all: readonly BalanceRow[]): BalanceGroup {
  const rows = all.filter(({ balanceType }) => balanceType === type);
  const balances = rows.map(toCurrencyRow);
  if (!UNSORTED.includes(type)) balances.sort((one, other) => new SafeDecimal(other.USD).comparedTo(one.USD));
  const counted = COUNTED_ELSEWHERE.includes(type) ? [] : rows;
  // An open contract is worth what closing it would bring.
  const amount = (row: BalanceRow) => new SafeDecimal(row.balance).add(row.unrealizedProfit).toString();
  return {
    totalUSD: sum(counted.map((row) => worth(amount(row), row.usdPrice))),
    totalBTC: sum(counted.map((row) => worth(amount(row), row.btcPrice))),
    balances,
  };
}

const ADDED = ['quantity', 'frozen', 'available', 'USD', 'BTC'] as const;

const addKnown = (one: string | undefined, other: string | undefined): string | undefined =>
  one === undefined || other === undefined ? undefined : sum([one, other]);

const SMALL_ASSET = 10;

export const BalanceHelper = {
  /** Whether a balance is so small that lists may leave it out, or offer to convert it into another coin. */
  isSmallAsset({ available, USDPrice, base }: Pick<BalanceCurrencyRow, 'available' | 'USDPrice' | 'base'>): boolean {
    const value = SafeDecimal.mul(available, USDPrice);
    return value.gt(0) && value.lt(SMALL_ASSET) && base !== 'USDT';
  },

  /** Balances grouped by account or product, with the total worth of each group. */
  getBalanceCurrencyOb: (rows: readonly BalanceRow[]): BalanceGroups =>
    Object.fromEntries(Object.entries(GROUPS).map(([name, type]) => [name, groupOf(type, rows)])) as BalanceGroups,

  /** Balances in finance products, with one row for each coin. */
  combineFinanceExceptArbitrage(groups: BalanceGroups | undefined): BalanceCurrencyRow[] {
    if (!groups) return [];
    const coins = new Map<string, BalanceCurrencyRow>();
    const { deposit, dual, dualAuto, moduleFinance } = groups;
    for (const { balanceType, ...row } of [deposit, dual, dualAuto, moduleFinance].flatMap((group) => group.balances)) {
      const known = coins.get(row.base);
      const sums = Object.fromEntries(ADDED.map((field) => [field, addKnown(row[field], known ? known[field] : '0')]));
      coins.set(row.base, { ...row, ...sums });
    }
    return [...coins.values()];
  },
};
