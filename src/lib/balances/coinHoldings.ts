import { expecting, listOf, type ReadBy, recordOf, text } from '../common/readers';
import { SafeDecimal } from '../common/SafeDecimal';
import { combineAccountBalances, type Holding, type HoldingPrices, readCoin, readPrices, sorted } from './holdings';

/**
 * An account's balance of a coin. Amounts are decimal texts; those that depend on the coin's price are absent while the
 * price is unknown.
 */
export interface CoinHolding extends Holding {
  fullName: string;
  btc?: string;
  /** Price change in 24 hours, as a fraction. */
  change?: number;
  /** Gain or loss of the balance from that price change, in US dollars. */
  usdChange?: string;
}

export interface CoinAccount {
  /** Name of the account, as the service writes it. */
  title: string;
  usd: string;
  coins: readonly CoinHolding[];
}

/** The user's holdings by account and coin. All accounts together make the total. */
export interface CoinHoldings {
  total: string;
  botAccount: readonly CoinAccount[];
  traderAccount: readonly CoinAccount[];
}

/** Gain or loss of an amount from the price change of the last day. */
function gained(usd: string | undefined, change: number | undefined): string | undefined {
  // A loss of 100% or more is a mistake of the service.
  if (usd === undefined || change === undefined || change <= -1) return undefined;
  return new SafeDecimal(usd).sub(new SafeDecimal(usd).div(new SafeDecimal(1).add(change))).toString();
}

function withPrice(holding: Holding, price: HoldingPrices[string] = {}): CoinHolding {
  const { price_in_btc: btcPrice, change_24h_in_usd: change, full_name: fullName = holding.coin } = price;
  return {
    ...holding,
    fullName,
    btc: btcPrice && SafeDecimal.mul(holding.amount, btcPrice).toString(),
    change,
    usdChange: gained(holding.usd, change),
  };
}

const ACCOUNT_FIELDS = { title: text, total_in_usdt: text };
const readAnswer = recordOf(
  {
    prices: readPrices,
    bot_account: recordOf({ detail: listOf(recordOf({ ...ACCOUNT_FIELDS, list: listOf(readCoin) })) }),
    trader_account: recordOf({ detail: listOf(recordOf({ ...ACCOUNT_FIELDS, balances: listOf(readCoin) })) }),
    total_in_usdt: text,
  },
  'total_in_usdt',
);

export function readCoinHoldings(answer: unknown): CoinHoldings {
  const { prices = {}, bot_account, trader_account, total_in_usdt: total } = expecting(readAnswer)(answer);
  const accountOf = (
    { title = '', total_in_usdt: usd = '0' }: { title?: string; total_in_usdt?: string },
    rows: readonly ReadBy<typeof readCoin>[] = [],
  ): CoinAccount => ({
    title,
    usd,
    coins: sorted(combineAccountBalances(prices, rows)).map((holding) => withPrice(holding, prices[holding.id])),
  });
  return {
    total,
    botAccount: (bot_account?.detail ?? []).map((account) => accountOf(account, account.list)),
    traderAccount: (trader_account?.detail ?? []).map((account) => accountOf(account, account.balances)),
  };
}
