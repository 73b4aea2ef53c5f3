import { useState } from 'react';
import type { Destination } from '@/core/wallet/savedAddresses';

interface Typed {
  address: string;
  memo: string;
  /** The address was chosen or scanned, not typed: its chain and memo belong to it. */
  isSaved: boolean;
}

const NOWHERE: Typed = { address: '', memo: '', isSaved: false };

const fromSaved = ({ address, memo = '' }: Destination): Typed => ({ address, memo, isSaved: true });

/**
 * Address and memo to which coins are sent. A saved address brings its own memo, which is removed together with the
 * address.
 */
export function useDestination(first: Destination | undefined) {
  const [to, setTo] = useState(first ? fromSaved(first) : NOWHERE);
  return {
    ...to,
    /**
     * Takes a typed or scanned address. A scanned one comes with its `memo`, which is empty if the code names none: a
     * memo that was typed for another address must not stay.
     */
    typeAddress: (address: string, memo?: string) =>
      setTo({ address, memo: memo ?? (to.isSaved ? '' : to.memo), isSaved: !!memo }),
    typeMemo: (memo: string) => setTo({ ...to, memo }),
    choose: (saved: Destination) => setTo(fromSaved(saved)),
    /** Called when the user chooses another chain. Removes a saved address, which is only good on its own chain. */
    leaveChain: () => setTo(to.isSaved ? NOWHERE : to),
    empty: () => setTo(NOWHERE),
  };
}
