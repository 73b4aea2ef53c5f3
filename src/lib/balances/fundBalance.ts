import { type DecimalInput, SafeDecimal } from '../common/SafeDecimal';
import { BALANCE_TYPE } from '../trade/wireFunds';
import type { BalanceRow } from './balanceRecords';

type Prices = Pick<BalanceRow, 'usdPrice' | 'usdChangePercent' | 'btcPrice' | 'btcChangePercent'>;

/** A holding in a fund: money in the fund's currency, or shares of the fund at a price in that currency. */
export interface FundHolding extends Prices {
  fundCode: string;
  fundCurrency: string;
  available: DecimalInput;
  frozen: DecimalInput;
  price?: DecimalInput;
}

export type FundRow = Omit<BalanceRow, 'balanceType'> & { balanceType: typeof BALANCE_TYPE.FUND };

/** Fund holdings with one row for each currency. Shares of a fund must be sold before their money can be used. */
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
