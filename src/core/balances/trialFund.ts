import { useMemo } from 'react';
import { defer, firstValueFrom, map, type Observable, of, tap } from 'rxjs';
import type { RequestFailure } from '@/lib/common/failure';
import { tellLostOutcome } from '@/lib/common/lostOutcome';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, flag, listOf, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { useAnswer, useLatest } from '@/lib/common/streamHooks';
import type { AccountInfo } from '../account/accountInfo';
import { useApiKey } from '../account/useAccount';
import { getHostConfig } from '../host/HostConfig';
import { showToast } from '../notices';
import { AppState, useAppSelector } from '../store/AppState';
import { apiKey2ExchangeApiKey } from './balanceKey';

export const TrialFundStatus = {
  REJECTED: 'REJECTED',
  APPLICABLE: 'APPLICABLE',
  APPLYING: 'APPLYING',
  PAID: 'PAID',
} as const;
export type TrialFundStatus = (typeof TrialFundStatus)[keyof typeof TrialFundStatus];

/** Money that the exchange gave to a user to try a bot. */
export interface TrialFund {
  coin: string;
  initBalance: string;
  used: boolean;
  strategyId?: string;
}

const readStrategies = recordOf(
  {
    strategies: listOf(
      recordOf(
        { coin: text, init_balance: text, used: flag, balance: recordOf({ strategy_id: text }) },
        'coin',
        'init_balance',
        'used',
      ),
    ),
  },
  'strategies',
);

const MODULE = { module_tag: 'AUVKywzhQfesA6' };

const fetchTrialFunds = (): Observable<TrialFund[]> =>
  ObservableUtils.getWithAccessAndSpotAuth(`${getHostConfig().balanceApiHost}/trial_fund/`).pipe(
    map(expecting(readStrategies)),
    map(({ strategies }) =>
      strategies.map(({ coin, init_balance, used, balance }) => ({
        coin,
        initBalance: init_balance,
        used,
        strategyId: balance?.strategy_id,
      })),
    ),
  );

/** Reads the state of the user's application for the trial fund. Fails with a text for the user. */
export const fetchTrialFundStatus = ({ apiKey }: AccountInfo): Promise<TrialFundStatus> =>
  firstValueFrom(
    ObservableUtils.getWithAccessAndSpotAuth<{ application_status: TrialFundStatus }>(
      `${getHostConfig().balanceApiHostV2}/trial_fund`,
      apiKey2ExchangeApiKey(apiKey),
      MODULE,
    ),
  ).then(
    ({ application_status }) => application_status,
    ({ code, message }: RequestFailure) => Promise.reject(`${code}:${message}`),
  );

/** Applies for the trial fund in the user's name. */
export const postTrialFund = ({ apiKey }: AccountInfo): Observable<{ status: TrialFundStatus }> =>
  ObservableUtils.postWithAccessAndSpotAuth<{ status: TrialFundStatus }>(
    `${getHostConfig().balanceApiHostV2}/trial_fund/apply`,
    apiKey2ExchangeApiKey(apiKey),
    MODULE,
  ).pipe(tellLostOutcome());

export function useTrialFund(refreshKey?: string | number): TrialFund[] | undefined {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new refresh key is a wish for a new answer
  const stream = useMemo(
    () => (userId ? requestWithRetry(fetchTrialFunds, { name: 'trial_fund' }) : undefined),
    [userId, refreshKey],
  );
  return useLatest(stream, `${userId}`);
}

/**
 * State of the user's application for the trial fund. A failure is shown to the user; then there is no `status`, and
 * `isLoading` is false.
 */
export function useTrialFundStatus(): { isLoading: boolean; status?: TrialFundStatus } {
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const keyId = useApiKey()?.key_id;
  const isKnown = !!userId && !!keyId;
  const { isLoading, data } = useAnswer(`${userId} ${keyId}`, () =>
    isKnown
      ? defer(() => fetchTrialFundStatus(AppState.getState().accountInfo)).pipe(tap({ error: showToast }))
      : of(undefined),
  );
  return { isLoading: isKnown && isLoading, status: data };
}
