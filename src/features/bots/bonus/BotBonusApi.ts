import type { Observable } from 'rxjs';
import { AuthType } from '@/lib/common/authHeaders';
import { hosts } from '@/lib/common/dependency';
import { Network } from '@/lib/common/Network';
import type { BonusTaskState } from './bonusTask';

const { Access, FullToken, None } = AuthType;

/** An id can come from a link: whatever it holds, it stays one piece of the path. */
const at = (...path: string[]): string =>
  `${hosts().tradingBotApiHost}/bonus/${path.map((part) => `${encodeURIComponent(part)}/`).join('')}`;

const get = <T>(authType: AuthType, ...path: string[]): Observable<T> =>
  Network.get<T>({ url: at(...path), authType, needCommonParams: true });
const post = <T>(authType: AuthType, ...path: string[]): Observable<T> =>
  Network.post<T>({ url: at(...path), authType, needCommonParams: true });

/**
 * Requests about bonuses: funds that the exchange gives people for running bots, and the tasks by which they get them.
 */
export const BotBonusApi = {
  requestUserBotBonus: () => get<unknown>(Access),
  requestBotBonus: (id: string) => get<unknown>(Access, id),
  collectBotBonus: (id: string) => post<unknown>(Access, id, 'collect'),
  requestBotBonusRecord: () => get<{ results?: unknown }>(Access, 'records'),
  bonusTaskRegister: (id: string) => post<BonusTaskState>(FullToken, 'task', id, 'register'),
  /** Also answers visitors who aren't signed in. */
  bonusTaskDetail: (id: string) => get<BonusTaskState>(None, 'task', 'detail', id),
  checkBonusTaskState: (id: string) => get<BonusTaskState>(FullToken, 'task', id, 'check'),
  bonusTaskClaim: (id: string) => post<BonusTaskState>(FullToken, 'task', id, 'collect'),
};
