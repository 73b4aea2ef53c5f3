import { HOST_PATHS } from '@/lib/common/wireHosts';
import { textField } from '../fields';
import type { Service } from '../service';

/** Features that users apply for one by one. */
export const admissions: Service = (routes, exchange) => {
  const admitted = new Map<string, Set<string>>();

  routes.get(
    `${HOST_PATHS.balanceApiHost[0]}/application/`,
    ({ account, query }) => ({
      status: admitted.get(account.userId)?.has(query.module_tag ?? '') ? 'ACCEPTED' : 'SUBMITTED',
    }),
    { tokens: 'access' },
  );

  /** Lets a user into a module: `{module: "Stripe-ACH"}`. */
  exchange.command('admit', (body) => {
    const { userId } = exchange.accountFor(body);
    admitted.set(userId, (admitted.get(userId) ?? new Set()).add(textField(body, 'module')));
    return {};
  });
};
