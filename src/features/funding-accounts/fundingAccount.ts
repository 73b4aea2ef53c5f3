import type { Observable } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { named } from '@/lib/common/named';
import type { IconName } from '@/ui/icons/Icon';

/** How far somebody is with an account: only approved ones pay. */
export const EBankState = named('Pending', 'Approved', 'UploadCard', 'Expired', 'Rejected');
export type EBankState = keyof typeof EBankState;

/** A debit card or a bank account that can pay US dollars in. */
export interface FundingAccount {
  id: string;
  /** As people know it, with its last digits: "Visa ***4242". */
  name: string;
  icon: IconName;
  state: EBankState;
  /** Its owner has shown that it is theirs. */
  isVerified?: boolean;
  /** Whoever processes its payments takes none at the moment. */
  isClosed?: boolean;
}

/** The user's accounts of one kind, for the page on which they are removed and added. */
export interface FundingAccounts {
  /** "My cards" */
  title: string;
  /** What the list says when it is empty. */
  empty: string;
  /** Asked before one is removed. */
  question: string;
  read: () => Observable<readonly FundingAccount[]>;
  remove: (id: string) => Observable<unknown>;
  add: () => void;
}

/** An account that can't pay now says that before anything else. */
export const stateText = ({ state, isClosed }: FundingAccount, $st: Translate): string =>
  $st(isClosed ? 'funding_maintenance' : `funding_state:${state}`);
