import { HOST_PATHS, servicePath } from '@/lib/common/wireHosts';
import type { Account } from '../accounts';
import type { Service } from '../service';

/** Money to try a bot with. Nobody has been given any here, but anybody can apply. */
export const trialFund: Service = (routes) => {
  const applied = new WeakSet<Account>();
  const newer = `${HOST_PATHS.balanceApiHost[0]}/v2/trial_fund`;
  const tokens = { tokens: 'accessAndSpot' } as const;

  routes.get(`${servicePath('balanceApiHost')}/trial_fund/`, () => ({ strategies: [] }), tokens);
  routes.get(
    newer,
    ({ account }) => ({ application_status: applied.has(account) ? 'APPLYING' : 'APPLICABLE' }),
    tokens,
  );
  routes.post(
    `${newer}/apply`,
    ({ account }) => {
      applied.add(account);
      return { status: 'APPLYING' };
    },
    tokens,
  );
};
