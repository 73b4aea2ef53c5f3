import type { Observable } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { named } from '@/lib/common/named';
import type { IconName } from '@/ui/icons/Icon';

/** State of a card or bank account. Only approved ones can pay. */
export const EBankState = named('Pending', 'Approved', 'UploadCard', 'Expired', 'Rejected');
export type EBankState = keyof typeof EBankState;

/** A debit card or a bank account that can pay US dollars in. */
export interface FundingAccount {
  id: string;
  /** Name with the last digits, as the user knows the account: "Visa ***4242". */
  name: string;
  icon: IconName;
  state: EBankState;
  /** The user has shown that the account is theirs. */
  isVerified?: boolean;
  /** The company that processes payments from this account takes none at the moment. */
  isClosed?: boolean;
}

/** The user's accounts of one kind, for the page on which they are removed and added. */
export interface FundingAccounts {
  /** Title of the page, such as "My cards". */
  title: string;
  /** Text of the list when it is empty. */
  empty: string;
  /** Text that asks whether to remove an account. */
  question: string;
  read: () => Observable<readonly FundingAccount[]>;
  remove: (id: string) => Observable<unknown>;
  add: () => void;
}

/** Text for the state of an account. If the account can't pay right now, that comes before all else. */
export const stateText = ({ state, isClosed }: FundingAccount, $st: Translate): string =>
  $st(isClosed ? 'funding_maintenance' : `funding_state:${state}`);
