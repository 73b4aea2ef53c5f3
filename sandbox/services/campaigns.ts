/*
 * Remembers who joined the campaign and tells each user whether they did.
 */
import { servicePath } from '@/lib/common/wireHosts';
import type { Account } from '../accounts';
import type { Service } from '../service';

/** Campaigns that users join on the web site. */
export const campaigns: Service = (routes, exchange) => {
  // Membership belongs to the account object, not its id; joining twice changes nothing.
  const joined = new WeakSet<Account>();
  routes.get(
    `${servicePath('activityApiHost')}/newbie_rewards/check`,
    ({ account }) => ({ is_apply: joined.has(account) }),
    { tokens: 'access' },
  );
  exchange.command('joinCampaign', (body) => {
    joined.add(exchange.accountFor(body));
    return {};
  });
};
