import { useEffect, useState } from 'react';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { EBankState, type FundingAccount } from './fundingAccount';

const canPay = ({ state, isClosed }: FundingAccount): boolean => state === EBankState.Approved && !isClosed;
const isRefused = ({ state }: FundingAccount): boolean => state === EBankState.Rejected;

/**
 * The account that pays. Until people choose it is the one that they chose last on this phone, and without that one the
 * first that can pay, or may soon.
 */
export function useChosenAccount<A extends FundingAccount>(accounts: readonly A[], storageKey: string) {
  const [chosenId, setChosenId] = useState<string | null>(null);
  useEffect(() => {
    const reading = LocalStorageManager.getItem(storageKey).subscribe((stored) =>
      // Whoever was quicker than the storage has chosen already.
      setChosenId((chosen) => chosen ?? stored),
    );
    return () => reading.unsubscribe();
  }, [storageKey]);
  const choose = (id: string) => {
    setChosenId(id);
    void LocalStorageManager.setItem(storageKey, id);
  };
  const chosen =
    accounts.find(({ id }) => id === chosenId) ??
    accounts.find(canPay) ??
    accounts.find((account) => !isRefused(account)) ??
    accounts[0];
  return [chosen, choose] as const;
}
