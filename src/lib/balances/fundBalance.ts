import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';
import { BALANCE_TYPE } from '../trade/wireFunds';
import type { BalanceRow } from './balanceRecords';

type Prices = Pick<BalanceRow, 'usdPrice' | 'usdChangePercent' | 'btcPrice' | 'btcChangePercent'>;

/** What somebody holds in a fund: its currency itself, or parts of the fund at a price in that currency. */
export interface FundHolding extends Prices {
  fundCode: string;
  fundCurrency: string;
  available: DecimalInput;
  frozen: DecimalInput;
  price?: DecimalInput;
}

export type FundRow = Omit<BalanceRow, 'balanceType'> & { balanceType: typeof BALANCE_TYPE.FUND };

/** One row a currency. What lies in parts of a fund can't be spent before it is sold. */
export function transformFundBalance(holdings: readonly FundHolding[]): FundRow[] {
  const rows = new Map<string, FundRow>();
  for (const { fundCode, fundCurrency: currency, available, frozen, price, ...prices } of holdings) {
    const all = new SafeDecimal(available).add(frozen);
    const isCurrency = fundCode === currency;
    const known = rows.get(currency);
    rows.set(currency, {
      balanceType: BALANCE_TYPE.FUND,
      currency,
      currencyAlias: currency,
      fullName: currency,
      ...prices,
      ...known,
      available: new SafeDecimal(known?.available).add(isCurrency ? available : 0).toString(),
      frozen: new SafeDecimal(known?.frozen).add(isCurrency ? frozen : all.mul(price)).toString(),
      balance: new SafeDecimal(known?.balance).add(isCurrency ? all : all.mul(price)).toString(),
    });
  }
  return [...rows.values()];
}
