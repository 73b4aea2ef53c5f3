/*
 * Gives tests a signed-in user and one known market. `installTrader` hands the same tokens to the
 * key resolver and to the app's dependency, so a call finds the same user by either way. It has to
 * run before the calls under test.
 */
import { of } from 'rxjs';
import type { TradeDependency, TradingToken } from '@/lib/common/dependency';
import { acquireKeyResolver } from '@/lib/common/Signer';
import { installTestDependency } from '@/lib/common/testing';
import type { SymbolRecord } from '@/lib/quotation/symbolRecord';

/**
 * Only the lower bound is set; null leaves the upper one open.
 */
const range = (min: number) => ({ min, max: null });

/** For tests: a market with simple limits. */
export const BTC_USDT: SymbolRecord = {
  symbol: 'BTC/USDT',
  base: 'BTC',
  quote: 'USDT',
  baseDisplay: 'BTC',
  quoteDisplay: 'USDT',
  isLeverage: false,
  isSpot: true,
  symbolType: 'spot',
  precision: 2,
  amount: 4,
  limit: { amount: range(0.001), price: range(0.01), cost: range(5), spending: range(5), dumping: range(0.001) },
};

/**
 * The expiry is infinite, so the tokens can't run out during a test. Tests expect `awsToken` in
 * the Authorization header.
 */
const TOKENS: TradingToken = {
  id: 'user',
  tradingToken: 'spot',
  apiSecret: 'secret',
  swapToken: '',
  swapApiSecret: '',
  traderToken: 'trader',
  traderApiSecret: 'trader secret',
  awsToken: 'access',
  tokenExpire: Number.POSITIVE_INFINITY,
};

/** For tests: a signed-in user who can sign orders, and one known market. */
export function installTrader(overrides: Partial<TradeDependency> = {}): void {
  acquireKeyResolver().tradingTokenManager.requestTradingBotToken = () => of(TOKENS);
  // The overrides come last and so replace the defaults. Any pair but BTC/USDT is an unknown
  // market.
  installTestDependency({
    getTradingToken: () => of(TOKENS),
    getSymbolInfo: (pair) => (pair === BTC_USDT.symbol ? BTC_USDT : undefined),
    ...overrides,
  });
}
