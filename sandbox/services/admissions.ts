import { servicePath } from '@/lib/common/wireHosts';
import type { Account } from '../accounts';
import { textField } from '../fields';
import type { Service } from '../service';

const MOVE = 'Migrate-V1ToV2';

/** Service for features that a user can use only after applying for them. */
export const admissions: Service = (routes, exchange) => {
  const admitted = new Map<string, Set<string>>();
  /** Whether a user may use a feature. Whoever is still in the first edition may move. */
  const isAdmitted = ({ userId, edition }: Account, module = '') =>
    (module === MOVE && edition === 'v1') || admitted.get(userId)?.has(module);

  routes.get(
    `${servicePath('balanceApiHost')}/application/`,
    ({ account, query }) => ({
      status: isAdmitted(account, query.module_tag) ? 'ACCEPTED' : 'SUBMITTED',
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
