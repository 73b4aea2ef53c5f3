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

// Until the balances are known, the hooks of this file answer nothing, not 0.

const isSame = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

interface BalanceOptions {
  apiKey: AccountApiKey | undefined;
  isActive: boolean;
  once?: boolean;
  /** Text that changes whenever `read` has to give another result. */
  of?: string;
}

/** The result of `read` for a user's balances. The component draws again only when the result changes. */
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

/** All balances of a user, by account, while the screen is in front. */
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

/** Follows data of the signed-in user while the screen is in front. */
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

/** All coins of the signed-in user, by the place that holds them. */
export const useHoldings = (): Holdings | undefined =>
  useOwnBalances((key) => BalanceProvider.instance.getHoldingsObservable(key));

/** Coins of the user outside bots, including those in open orders and withdrawals. */
export function useAssetsOutsideBots(): BalanceRow[] | undefined {
  const apiKey = useApiKey();
  return useBalances(({ assetExcludeBot }) => assetExcludeBot, { apiKey, isActive: usePageFocused() });
}

/** Whether a user has any money at all. Without a trading key there is none. */
export function useHasBalance(apiKey: AccountApiKey | undefined, isActive: boolean): boolean | undefined {
  const hasBalance = useBalances(({ total }) => new SafeDecimal(total.totalInUSD).gt(0), { apiKey, isActive });
  return apiKey && !apiKey.key_id ? false : hasBalance;
}

/** Worth of the spot account after debts, in US dollars. It is read once. */
export const useBalanceTotalUSD = (apiKey: AccountApiKey | undefined): string | undefined =>
  useBalances(
    ({ exchangeBalances }) => {
      const { trade, debt } = BalanceHelper.getBalanceCurrencyOb(exchangeBalances);
      return new SafeDecimal(trade.totalUSD).add(debt.totalUSD).toString();
    },
    { apiKey, isActive: true, once: true },
  );

/** The user's spot balances of dollar coins, by coin. */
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

/** The user's spot balance of a coin. For a coin that they don't have, all its amounts are 0. */
export function useCoinBalance(coin: string | undefined, isActive = true): BalanceRow | undefined {
  const apiKey = useApiKey();
  return useBalances(
    (balance) => tradeRows(balance).find(({ currency }) => currency === coin) ?? emptyRow(coin ?? ''),
    { apiKey, isActive: isActive && !!coin, of: coin },
  );
}

/** Amounts of a pair's coins that the user can trade, as decimal texts. */
export interface AvailableBalance {
  /** All of the base coin, including the amounts in open orders and bots. */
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

/** Reads the spot balances of some coins, for code outside components. */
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
