import { useState } from 'react';
import type { Destination } from '@/core/wallet/savedAddresses';

interface Typed {
  address: string;
  memo: string;
  /** Chosen or scanned, not typed: chain and memo belong to the address. */
  isSaved: boolean;
}

const NOWHERE: Typed = { address: '', memo: '', isSaved: false };

const fromSaved = ({ address, memo = '' }: Destination): Typed => ({ address, memo, isSaved: true });

/** Where coins go. A saved address comes with its memo, and takes it along when it leaves the form. */
export function useDestination(first: Destination | undefined) {
  const [to, setTo] = useState(first ? fromSaved(first) : NOWHERE);
  return {
    ...to,
    /**
     * `memo` comes with a scanned address, empty where its code names none: no memo that was typed for somebody else
     * stays.
     */
    typeAddress: (address: string, memo?: string) =>
      setTo({ address, memo: memo ?? (to.isSaved ? '' : to.memo), isSaved: !!memo }),
    typeMemo: (memo: string) => setTo({ ...to, memo }),
    choose: (saved: Destination) => setTo(fromSaved(saved)),
    /** The user wants another chain: a saved address is no good there. */
    leaveChain: () => setTo(to.isSaved ? NOWHERE : to),
    empty: () => setTo(NOWHERE),
  };
}
