import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { toast } from '@/ui/overlays/toast';
import { EBankState, type FundingAccount, stateText } from './fundingAccount';

const canPay = ({ state, isClosed }: FundingAccount): boolean => state === EBankState.Approved && !isClosed;
const isRefused = ({ state }: FundingAccount): boolean => state === EBankState.Rejected;

/** Tells the user when an account that they wait for can pay. */
function useReadyNotice(accounts: readonly FundingAccount[]): void {
  const $st = useStr();
  const isOpen = useIsFocused();
  const known = useRef(accounts);
  useEffect(() => {
    if (!isOpen) return;
    const before = known.current.filter(canPay).map(({ id }) => id);
    known.current = accounts;
    const ready = accounts.find((account) => canPay(account) && !before.includes(account.id));
    if (ready) toast(`${ready.name}: ${stateText(ready, $st)}`);
  }, [accounts, isOpen, $st]);
}

/**
 * The account that pays. Until the user chooses one, it is the one that they chose last on this phone, or else the
 * first that can pay, or may soon.
 */
export function useChosenAccount<A extends FundingAccount>(accounts: readonly A[], storageKey: string) {
  const [chosenId, setChosenId] = useState<string | null>(null);
  useReadyNotice(accounts);
  useEffect(() => {
    const reading = LocalStorageManager.getItem(storageKey).subscribe((stored) =>
      // The user may have chosen an account before the storage answered: that choice stays.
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
