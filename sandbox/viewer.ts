import type { Account } from './accounts';
import type { Exchange } from './exchange';
import type { Call } from './service';

/**
 * User behind a call that anybody may make; absent without a sign-in. For signed-in users, the answer also has data of
 * their own.
 */
export const viewerOf = ({ signIns }: Exchange, { headers }: Pick<Call, 'headers'>): Account | undefined =>
  signIns.accountOf((headers.authorization ?? '').replace(/^Bearer /, ''));
