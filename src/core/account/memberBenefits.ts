/*
 * Reads what the signed-in user is entitled to, such as fee level and invitation commission, and
 * stores it with the account. The calls share one path: a request with a few retries, a check by
 * `forUser` that the answer still belongs to the present user, and a dispatch to the store.
 * `getMembership` and `getRebateLevelInfo` subscribe by themselves and keep failures from the
 * caller. The others return observables that store the answer in passing, so nothing is stored
 * until somebody subscribes.
 */
import { catchError, EMPTY, filter, map, type Observable, of, tap } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { isRecord } from '@/lib/common/isRecord';
import { Network } from '@/lib/common/Network';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, number, oneOf, type Reader, recordOf, text } from '@/lib/common/readers';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { getHostConfig } from '../host/HostConfig';
import { HttpUtils } from '../http/HttpUtils';
import { AppState } from '../store/AppState';
import {
  dispatchAccount,
  TYPE_ACCOUNT_FSA_RISK_PLAN,
  TYPE_ACCOUNT_MEMBERSHIP,
  TYPE_ACCOUNT_PASS_LCE,
  TYPE_ACCOUNT_REBATE_LEVEL,
} from './accountActions';
import { LOWEST_MEMBERSHIP, type Membership, RebateLevel, type RebateLevelInfo } from './membershipLevels';
import { forUser, signedInUserId } from './signedInUser';

/** Reads a fee level. The service writes "3" for "vip3". */
const vipLevel: Reader<string> = (value) => {
  // Only a text of one character gets the prefix: "3" becomes "vip3", while "svip" and "10" stay
  // as they are.
  const level = text(value);
  return level?.length === 1 ? `vip${level}` : level;
};

const readAnswer = recordOf(
  {
    vip: vipLevel,
    realtime_btc_amount: text,
    realtime_usdt_amount: text,
    coin_fee_rate: text,
    leverage_fee_rate: text,
  },
  'vip',
);

/**
 * Renames `vip` to `vipLevel` and passes the other figures on under the service's names, which
 * `Membership` shares.
 */
function toMembership(answer: unknown): Membership {
  const { vip, ...figures } = expecting(readAnswer)(answer);
  return { ...figures, vipLevel: vip };
}

const rebateLevel: Reader<RebateLevel> = (value) => oneOf(Object.values(RebateLevel))(text(value));
const rebateStep = recordOf({ level: rebateLevel, invite_number: number, icon: text });
const readRebate = recordOf({
  rebate_level: rebateLevel,
  current_level: rebateStep,
  next_level: rebateStep,
  current_invite_number: number,
});

/**
 * Fills the gaps in the answer, since the stored form needs a level, a number and an icon in each
 * step. `rebate_level` wins over the level inside `current_level`: with "10" and "20" the result
 * is "10". An answer without any of the fields gives level "0", no invitations and no `nextLevel`
 * key at all.
 */
function toRebateLevel(answer: unknown): RebateLevelInfo {
  const {
    rebate_level,
    current_level: current,
    next_level: next,
    current_invite_number,
  } = expecting(readRebate)(answer);
  return {
    currentLevel: {
      level: rebate_level ?? current?.level ?? RebateLevel.rebate0,
      inviteNumber: current?.invite_number ?? 0,
      icon: current?.icon ?? '',
    },
    ...(next && {
      nextLevel: {
        level: next.level ?? RebateLevel.rebate20,
        inviteNumber: next.invite_number ?? 2,
        icon: next.icon ?? '',
      },
    }),
    currentInviteNumber: current_invite_number ?? 0,
  };
}

/**
 * Reads the signed-in user's fee level. Without an answer the lowest level counts, unless another one is already known.
 */
export function getMembership(userId = signedInUserId()): void {
  // The conversion is part of the request, so an answer that `toMembership` rejects counts as a
  // failed attempt. `catchError` comes after the retries and before `forUser`, so the fallback
  // level is also subject to the check of the user.
  const request = () => HttpUtils.getAuthorizedDataV2(`${getHostConfig().rebateHost}/vip/`).pipe(map(toMembership));
  requestWithRetry(request, { name: 'getMembership', maxRetryCount: 3 })
    .pipe(
      catchError(() => (AppState.getState().accountInfo.membership ? EMPTY : of(LOWEST_MEMBERSHIP))),
      forUser(userId),
    )
    .subscribe((membership) => dispatchAccount(TYPE_ACCOUNT_MEMBERSHIP, { membership }));
}

/**
 * Reads how much the signed-in user earns for inviting people. Without an answer nothing changes, so that nobody sees a
 * wrong "0%".
 */
export function getRebateLevelInfo(userId = signedInUserId()): void {
  const request = () =>
    HttpUtils.getAuthorizedData(`${getHostConfig().tradeServiceHost}/rebate/mine/`).pipe(map(toRebateLevel));
  requestWithRetry(request, { name: 'getRebateLevelInfo', maxRetryCount: 3 })
    .pipe(forUser(userId))
    .subscribe({
      next: (rebateLevel) => dispatchAccount(TYPE_ACCOUNT_REBATE_LEVEL, { rebateLevel }),
      // The failure ends here, and the level in the store remains.
      error: () => {},
    });
}

const tradeUrl = (path: string): string => hosts().TRADE_HOST + path;

/** Stores an answer, if there is one and its user is still signed in. */
const keep = <T>(userId: string, store: (answer: T) => void) => {
  // `filter(Boolean)` drops each falsy answer, also `false`, `0` and an empty text. The caller's
  // observable then completes without a value, so `firstValueFrom` on it would reject.
  return (answers: Observable<T>) => answers.pipe(forUser(userId), filter(Boolean), tap(store)) as Observable<T>;
};

/**
 * The default user id is taken at the call, not at the subscription. The answer is stored just as
 * it came, without a reader.
 */
export const updateFSARiskPlanStatusObservable = (userId = signedInUserId()): Observable<unknown> =>
  requestWithRetry(() => ObservableUtils.getV2(tradeUrl('/orders/insurance_fund/'), undefined, undefined, true), {
    name: 'updateFSARiskPlanStatus',
    maxRetryCount: 2,
  }).pipe(keep(userId, (fsaRiskPlanStatus) => dispatchAccount(TYPE_ACCOUNT_FSA_RISK_PLAN, { fsaRiskPlanStatus })));

/**
 * One address for both directions: GET reads the result, POST records a pass. Both answers go
 * through `keepQuizResult`.
 */
const QUIZ_PATH = '/orders/risk_knowledge/';

const keepQuizResult = (answer: unknown): void => {
  // Only the boolean `true` counts as passed; a record with "true" as text, or without the field,
  // stores `false`. An answer that isn't a record leaves the stored result alone.
  if (isRecord(answer)) dispatchAccount(TYPE_ACCOUNT_PASS_LCE, { passLCExam: answer.passed === true });
};

/** Reads whether the user has passed the quiz on leveraged tokens. */
export const updatePassLCEObservable = (userId = signedInUserId()): Observable<unknown> =>
  requestWithRetry(() => ObservableUtils.getV2(tradeUrl(QUIZ_PATH), undefined, undefined, true), {
    name: `get ${QUIZ_PATH}`,
    maxRetryCount: 2,
  }).pipe(keep(userId, keepQuizResult));

/** Records that the user has passed the quiz on leveraged tokens. Recording it twice does no harm. */
export const passLCEAction = (): Observable<unknown> =>
  requestWithRetry(() => Network.post({ url: tradeUrl(QUIZ_PATH), authType: AuthType.Access, repeatable: true }), {
    name: `pose ${QUIZ_PATH}`,
    maxRetryCount: 2,
  }).pipe(keep(signedInUserId(), keepQuizResult));
