import { useMemo } from 'react';
import { distinctUntilChanged, map, type Observable, throwError } from 'rxjs';
import { type BalanceGroups, BalanceHelper } from '@/lib/balances/BalanceHelper';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { BALANCE_TYPE_V2, type BalanceRow, type BalanceTotals, type FullBalance } from '@/lib/balances/balanceRecords';
import type { Holdings } from '@/lib/balances/holdings';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useLatest } from '@/lib/common/streamHooks';
import type { ExchangeApiKey } from '@/lib/trade/api/ExchangeApiKey';
import type { AccountApiKey } from '../account/accountInfo';
import { useApiKey } from '../account/useAccount';
import { AppConstants } from '../constants/AppConstants';
import { usePageFocused } from '../PageFocusManager';
import { apiKey2ExchangeApiKey } from './balanceKey';

// Nothing is known until the first answer: these hooks then give nothing, never 0.

const isSame = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

interface BalanceOptions {
  apiKey: AccountApiKey | undefined;
  isActive: boolean;
  once?: boolean;
  /** Names what `read` depends on. */
  of?: string;
}

/** What `read` makes of a user's balances. The component draws again when that has changed. */
function useBalances<T>(read: (balance: FullBalance) => T, { apiKey, isActive, once, of = '' }: BalanceOptions) {
  const { exchange, key_id: keyId } = apiKey ?? {};
  // biome-ignore lint/correctness/useExhaustiveDependencies: `read` is new at each draw, `of` tells when it differs
  const stream = useMemo(() => {
    const key = apiKey2ExchangeApiKey({ exchange, key_id: keyId, alias: '' });
    if (!key || !isActive) return undefined;
    const provider = BalanceProvider.instance;
    const balances = once ? provider.getBalanceOnce(key) : provider.getAllBalanceObservable(key);
    return balances.pipe(map(read), distinctUntilChanged<T>(isSame));
  }, [exchange, keyId, isActive, once, of]);
  return useLatest(stream, `${keyId}/${of}`);
}

const tradeRows = ({ exchangeBalances }: FullBalance): BalanceRow[] =>
  exchangeBalances.filter(({ balanceType }) => balanceType === BALANCE_TYPE_V2.TRADE);

export interface BalanceOverview extends BalanceGroups {
  total: BalanceTotals;
}

/** Everything that a user has, by where it is, while the screen is in front. */
export const useBalanceByAPIKey = (apiKey: AccountApiKey | undefined, once = false): BalanceOverview | undefined =>
  useBalances(({ exchangeBalances, total }) => ({ ...BalanceHelper.getBalanceCurrencyOb(exchangeBalances), total }), {
    apiKey,
    isActive: usePageFocused(),
    once,
  });

export const useBalanceTotalInfo = (
  apiKey: AccountApiKey | undefined,
  isActive: boolean,
  once = false,
): BalanceTotals | undefined => useBalances(({ total }) => total, { apiKey, isActive, once });

/** Something of the signed-in user, while the screen is in front. */
export function useOwnBalances<T>(follow: (key: ExchangeApiKey) => Observable<T>): T | undefined {
  const isActive = usePageFocused();
  const { exchange, key_id: keyId } = useApiKey() ?? {};
  // biome-ignore lint/correctness/useExhaustiveDependencies: each hook follows the same thing at every draw
  const stream = useMemo(() => {
    const key = apiKey2ExchangeApiKey({ exchange, key_id: keyId, alias: '' });
    return key && isActive ? follow(key) : undefined;
  }, [exchange, keyId, isActive]);
  return useLatest(stream, `${keyId}`);
}

/** Everything that the signed-in user has, by where it is. */
export const useHoldings = (): Holdings | undefined =>
  useOwnBalances((key) => BalanceProvider.instance.getHoldingsObservable(key));

/** What lies outside bots, also what waits in orders and withdrawals. */
export function useAssetsOutsideBots(): BalanceRow[] | undefined {
  const apiKey = useApiKey();
  return useBalances(({ assetExcludeBot }) => assetExcludeBot, { apiKey, isActive: usePageFocused() });
}

/** Whether a user has anything at all. */
export const useHasBalance = (apiKey: AccountApiKey | undefined, isActive: boolean): boolean | undefined =>
  useBalances(({ total }) => new SafeDecimal(total.totalInUSD).gt(0), { apiKey, isActive });

/** What the spot account is worth without what is owed, in US dollars. Asked for once. */
export const useBalanceTotalUSD = (apiKey: AccountApiKey | undefined): string | undefined =>
  useBalances(
    ({ exchangeBalances }) => {
      const { trade, debt } = BalanceHelper.getBalanceCurrencyOb(exchangeBalances);
      return new SafeDecimal(trade.totalUSD).add(debt.totalUSD).toString();
    },
    { apiKey, isActive: true, once: true },
  );

/** The spot balances of the dollar coins, by coin. */
export function useUsdBalance(isActive = true): Partial<Record<string, BalanceRow>> | undefined {
  const apiKey = useApiKey();
  return useBalances(
    (balance) =>
      Object.fromEntries(
        tradeRows(balance)
          .filter(({ currency }) => AppConstants.usdCoins.includes(currency))
          .map((row) => [row.currency, row]),
      ),
    { apiKey, isActive },
  );
}

const emptyRow = (coin: string): BalanceRow => ({
  balanceType: BALANCE_TYPE_V2.TRADE,
  currency: coin,
  currencyAlias: coin,
  fullName: coin,
  available: '0',
  frozen: '0',
  balance: '0',
});

/** The user's spot balance of a coin; an empty one for a coin that they don't have. */
export function useCoinBalance(coin: string | undefined, isActive = true): BalanceRow | undefined {
  const apiKey = useApiKey();
  return useBalances(
    (balance) => tradeRows(balance).find(({ currency }) => currency === coin) ?? emptyRow(coin ?? ''),
    { apiKey, isActive: isActive && !!coin, of: coin },
  );
}

/** What can be traded of a pair, as decimal texts. */
export interface AvailableBalance {
  /** With what waits in orders or works in bots. */
  baseTotalBalance: string;
  baseAvailable: string;
  quoteAvailable: string;
  usdtAvailable: string;
  usdAvailable: string;
}

function availableOf(rows: readonly BalanceRow[], base: string, quote: string): AvailableBalance {
  const available = (coin: string) => rows.find(({ currency }) => currency === coin)?.available ?? '0';
  return {
    baseTotalBalance: rows.find(({ currency }) => currency === base)?.balance ?? '0',
    baseAvailable: available(base),
    quoteAvailable: available(quote),
    usdtAvailable: available('USDT'),
    usdAvailable: available('USD'),
  };
}

export const useAvailableBalance = (
  isActive: boolean,
  base: string,
  quote: string,
  apiKey: AccountApiKey | undefined,
): AvailableBalance | undefined =>
  useBalances((balance) => availableOf(tradeRows(balance), base, quote), { apiKey, isActive, of: `${base}/${quote}` });

/** The spot balances of some coins, for code that is no component. */
export function fetchAvailableBalance(
  coins: readonly string[],
  apiKey: AccountApiKey | undefined,
): Observable<BalanceRow[]> {
  const key = apiKey2ExchangeApiKey(apiKey);
  if (!key) return throwError(() => new Error('no api key'));
  return BalanceProvider.instance
    .getTradeBalanceObservable(key)
    .pipe(map((rows) => rows.filter(({ currency }) => coins.includes(currency))));
}
