import { useEffect, useState } from 'react';
import { firstValueFrom } from 'rxjs';
import { AssetAPILib } from '@/lib/balances/AssetAPILib';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import type { DWRecord } from '@/lib/trade/walletRecords';
import { useTradeAPI } from '../market/providerHooks';
import { LocalStorageKey } from '../storage/LocalStorageKey';
import { LocalStorageManager } from '../storage/LocalStorageManager';

const WARNED = LocalStorageKey.KEY_WALLET_DEPOSIT_ADDRESS_CHANGE_POP;

/** Chains that users of this phone were already warned of, by the names that they see. */
async function warnedChains(): Promise<string[]> {
  const stored = await LocalStorageManager.readItem(WARNED);
  return stored ? stored.split(',') : [];
}

/**
 * Whether an earlier deposit address belongs to another wallet than the one that now receives deposits on this chain.
 */
async function isElsewhere({ address, tag }: DWRecord, coin: DWCoinInfo): Promise<boolean> {
  const info = await firstValueFrom(AssetAPILib.getAddressInfo(tag ? `${address}_${tag}` : `${address}`));
  return info.exists && info.wallet_type !== coin.wallet_type;
}

/** Answers the chains that no user of this phone was warned of yet, and remembers them as warned. */
async function notYetWarned(chains: string[]): Promise<string[]> {
  const warned = await warnedChains();
  const fresh = chains.filter((chain) => !warned.includes(chain));
  if (fresh.length > 0) await LocalStorageManager.setItem(WARNED, [...warned, ...fresh].join(','));
  return fresh;
}

/**
 * Whether the user's earlier address for a coin is no longer in use, because the exchange has moved the chain to
 * another wallet. `warn` is called if nobody on this phone was told yet.
 */
export function useWalletSwitch(coin: DWCoinInfo, warn: (chains: string[]) => void): boolean {
  const api = useTradeAPI();
  const [switched, setSwitched] = useState<string>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a fresh list of coins brings new records of the same coin
  useEffect(() => {
    let isShown = true;
    const check = async () => {
      const [last] = await firstValueFrom(api.fetchDepositWithdrawHistoryV2(coin.currency, 'deposit'));
      if (!last?.address || !(await isElsewhere(last, coin)) || !isShown) return;
      setSwitched(coin.currency);
      const fresh = await notYetWarned([coin.protocolDisplay]);
      if (isShown && fresh.length > 0) warn(fresh);
    };
    check().catch(() => {});
    return () => {
      isShown = false;
    };
  }, [api, coin.currency]);
  return switched === coin.currency;
}

/**
 * Checks the chains of the deposits in a list, as `useWalletSwitch` does: with one request for each chain, about the
 * first of its deposits.
 */
export function useWalletSwitches(
  records: readonly DWRecord[],
  coinOf: (currency: string) => DWCoinInfo | undefined,
  warn: (chains: string[]) => void,
): void {
  const last = new Map<string, [DWRecord, DWCoinInfo]>();
  for (const record of records) {
    const coin = coinOf(record.currency);
    if (coin && record.address && !last.has(coin.protocolDisplay)) last.set(coin.protocolDisplay, [record, coin]);
  }
  const chains = [...last.keys()].join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: further deposits on the same chains tell nothing new
  useEffect(() => {
    if (!chains) return;
    let isShown = true;
    const check = async () => {
      const warned = await warnedChains();
      const asked = [...last].filter(([chain]) => !warned.includes(chain));
      const answers = await Promise.all(asked.map(([, [record, coin]]) => isElsewhere(record, coin)));
      const switched = asked.filter((_, place) => answers[place]).map(([chain]) => chain);
      if (!isShown || switched.length === 0) return;
      const fresh = await notYetWarned(switched);
      if (isShown && fresh.length > 0) warn(fresh);
    };
    check().catch(() => {});
    return () => {
      isShown = false;
    };
  }, [chains]);
}
