import type { Account } from './accounts';
import type { Exchange } from './exchange';
import type { Call } from './service';

/**
 * User behind a call that anybody may make; absent without a sign-in. Signed-in users are told of their own things too.
 */
export const viewerOf = ({ signIns }: Exchange, { headers }: Pick<Call, 'headers'>): Account | undefined =>
  signIns.accountOf((headers.authorization ?? '').replace(/^Bearer /, ''));
