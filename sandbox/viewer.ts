import type { Account } from './accounts';
import type { Exchange } from './exchange';
import type { Call } from './service';

/** Who asks, at services that anybody may ask: whoever is signed in is told of their own things too. */
export const viewerOf = ({ signIns }: Exchange, { headers }: Pick<Call, 'headers'>): Account | undefined =>
  signIns.accountOf((headers.authorization ?? '').replace(/^Bearer /, ''));
