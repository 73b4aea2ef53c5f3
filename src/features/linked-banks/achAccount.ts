import { filter, interval, map, type Observable, tap } from 'rxjs';
import { $st } from '@/core/i18n/translate';
import { type LiveData, useOwnLive } from '@/core/useLive';
import { EBankState, type FundingAccount } from '@/features/funding-accounts';
import { followByReading } from '@/lib/common/follow';
import { outcomeLost } from '@/lib/common/lostOutcome';
import { type LinkedBankRecord, requestLinkedBanks } from '@/lib/trade/api/linkedBankCalls';

/** Linked bank account as the user sees it. `record` holds what the service tells of it. */
export interface AchAccount extends FundingAccount {
  record: LinkedBankRecord;
}

const STATES: Readonly<Record<string, EBankState>> = {
  PENDING: EBankState.Pending,
  SUCCESS: EBankState.Approved,
  REAUTHENTICATION: EBankState.Expired,
};

export const bankNameOf = ({ plaid_info: info }: LinkedBankRecord): string =>
  info?.plaid_institution_name || $st('ach_no_name');

export const bankNumberOf = ({ account_number: number }: LinkedBankRecord): string => number || '********';

export const toAchAccount = (record: LinkedBankRecord): AchAccount => ({
  id: record.id,
  name: `${bankNameOf(record)} ${bankNumberOf(record)}`,
  icon: 'bank',
  state: STATES[record.status ?? ''] ?? EBankState.Rejected,
  record,
});

export const requestAchAccounts = (): Observable<AchAccount[]> =>
  requestLinkedBanks().pipe(map((banks) => banks.map(toAchAccount)));

/** Time between two requests while an account is under review (ms). A review usually takes seconds. */
const ASK_EVERY = 4000;

const isUnderReview = ({ state }: AchAccount): boolean => state === EBankState.Pending;

/** The user's linked bank accounts, asked for again and again as long as one is under review. */
export const useAchBindCards = (): LiveData<readonly AchAccount[]> =>
  useOwnLive('linked banks', (reloads) => {
    let isWaiting = false;
    const read = () =>
      requestAchAccounts().pipe(
        tap((accounts) => {
          isWaiting = accounts.some(isUnderReview);
        }),
      );
    const news = interval(ASK_EVERY).pipe(filter(() => isWaiting));
    return followByReading({ name: 'linked banks', read, news, gaps: outcomeLost, reloads });
  });
