import { mapOf, number, type ReadBy, recordOf, text } from '../common/readers';
import { SafeDecimal } from '../common/SafeDecimal';
import { parseBaseDisplay } from '../trade/symbolNames';
import type { WireFullBalance } from './wire';

/** Accounts and products that an amount can belong to. */
export const BALANCE_TYPE_V2 = {
  TRADE: 'TRADE',
  DEBT: 'DEBT',
  SWAP: 'SWAP',
  ARBITRAGE_STRATEGY: 'ARBITRAGE_STRATEGY',
  CM_SWAP: 'CM_SWAP',
  DEPOSIT: 'DEPOSIT',
  DUAL: 'DUAL',
  DUAL_AUTO: 'DUAL_AUTO',
  MODULE_FINANCE: 'MODULE_FINANCE',
  TRADER_ACCOUNT: 'TRADER_ACCOUNT',
} as const;
export type BALANCE_TYPE_V2 = (typeof BALANCE_TYPE_V2)[keyof typeof BALANCE_TYPE_V2];

/** The user's balance of a coin in one account or product. Amounts are decimal texts, prices plain numbers. */
export interface BalanceRow {
  balanceType: BALANCE_TYPE_V2;
  currency: string;
  /** Name of the coin that the user reads. */
  currencyAlias: string;
  fullName: string;
  available: string;
  /** Amount that is in use by orders or bots. */
  frozen: string;
  /** Whole amount; negative for a debt. */
  balance: string;
  /** Profit of open contracts. */
  unrealizedProfit?: string;
  /** Price in US dollars; absent while unknown, which doesn't mean that the coin is worth nothing. */
  usdPrice?: number;
  /** Price change of the last day, as a fraction; absent while unknown. */
  usdChangePercent?: number;
  btcPrice?: number;
  btcChangePercent?: number;
}

/** Total worth of the user's balances, as decimal texts. A total that the service didn't send is absent. */
export interface BalanceTotals {
  totalInUSD?: string;
  totalInBTC?: string;
  tradeTotalInUSD?: string;
  tradeTotalInBTC?: string;
  financeTotalInUSD?: string;
  financeTotalInBTC?: string;
  manualTotalInUSD?: string;
  manualTotalInBTC?: string;
}

export interface FullBalance {
  total: BalanceTotals;
  /** Balances and debts outside the trader account, those of the spot account first. */
  exchangeBalances: BalanceRow[];
  traderBalances: BalanceRow[];
  /** Balances outside bots. */
  assetExcludeBot: BalanceRow[];
}

const readAmounts = recordOf({ free: text, used: text, total: text, unrealized_profit: text }, 'total');
const readGroup = recordOf({ currencies: mapOf(readAmounts) });
const readPrices = mapOf(
  recordOf({
    full_name: text,
    price_in_usd: number,
    change_24h_in_usd: number,
    price_in_btc: number,
    change_24h_in_btc: number,
  }),
);

/** Amounts of a coin. The service names only the total of what is lent out, invested or owed. */
function amountsOf(type: BALANCE_TYPE_V2, { free = '0', used, total, unrealized_profit }: ReadBy<typeof readAmounts>) {
  if (type !== BALANCE_TYPE_V2.DEBT) {
    const frozen = used ?? new SafeDecimal(total).sub(free).toString();
    return { available: free, frozen, balance: total, unrealizedProfit: unrealized_profit };
  }
  return { available: total, frozen: '0', balance: new SafeDecimal(0).sub(total).toString() };
}

const pricesOf = (price: ReadBy<typeof readPrices>[string] = {}) => ({
  usdPrice: price.price_in_usd,
  usdChangePercent: price.change_24h_in_usd,
  btcPrice: price.price_in_btc,
  btcChangePercent: price.change_24h_in_btc,
});

const readTotal = recordOf({
  total_in_usd: text,
  total_in_btc: text,
  trade_total_in_usd: text,
  trade_total_in_btc: text,
  finance_total_in_usd: text,
  finance_total_in_btc: text,
  manual_total_in_usd: text,
  manual_total_in_btc: text,
});

const totalsOf = (total: ReadBy<typeof readTotal> = {}): BalanceTotals => ({
  totalInUSD: total.total_in_usd,
  totalInBTC: total.total_in_btc,
  tradeTotalInUSD: total.trade_total_in_usd,
  tradeTotalInBTC: total.trade_total_in_btc,
  financeTotalInUSD: total.finance_total_in_usd,
  financeTotalInBTC: total.finance_total_in_btc,
  manualTotalInUSD: total.manual_total_in_usd,
  manualTotalInBTC: total.manual_total_in_btc,
});

/** Reads the answer with all balances. A coin with unreadable amounts is left out. */
export function readFullBalance(wire: Partial<WireFullBalance>): FullBalance {
  const prices = readPrices(wire.prices) ?? {};
  const rows = (balanceType: BALANCE_TYPE_V2, group: unknown): BalanceRow[] =>
    Object.entries(readGroup(group)?.currencies ?? {}).map(([coin, amounts]) => ({
      balanceType,
      currency: coin,
      currencyAlias: parseBaseDisplay(coin),
      fullName: prices[coin]?.full_name ?? coin,
      ...amountsOf(balanceType, amounts),
      ...pricesOf(prices[coin]),
    }));
  return {
    total: totalsOf(readTotal(wire.total)),
    exchangeBalances: [
      ...rows(BALANCE_TYPE_V2.TRADE, wire.trade),
      ...rows(BALANCE_TYPE_V2.DEBT, wire.debt),
      ...rows(BALANCE_TYPE_V2.ARBITRAGE_STRATEGY, wire.arbitrage_strategy),
      ...rows(BALANCE_TYPE_V2.SWAP, wire.swap),
      ...rows(BALANCE_TYPE_V2.CM_SWAP, wire.cm_swap),
      ...rows(BALANCE_TYPE_V2.DEPOSIT, wire.deposit),
      ...rows(BALANCE_TYPE_V2.DUAL, wire.dual),
      ...rows(BALANCE_TYPE_V2.DUAL_AUTO, wire.dual_auto),
      ...rows(BALANCE_TYPE_V2.MODULE_FINANCE, wire.module_finance),
    ],
    traderBalances: rows(BALANCE_TYPE_V2.TRADER_ACCOUNT, wire.trader_account),
    assetExcludeBot: rows(BALANCE_TYPE_V2.TRADE, wire.asset_exclude_bot),
  };
}
