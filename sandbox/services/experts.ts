import { servicePath } from '@/lib/common/wireHosts';
import type { Account } from '../accounts';
import { textField, UnfitField } from '../fields';
import type { Service } from '../service';

const PATH = `${servicePath('tradeServiceHost')}/follow`;

const expert = (userId: string, name: string, publishType: string, leastBalance?: string) => ({
  user_id: userId,
  display_name: name,
  publish_type: publishType,
  show_statistics: publishType === 'postAndShowOrder',
  requirements: leastBalance ? [{ require_type: 'balance', require_value: leastBalance }] : [],
  create_time: 1_700_000_000_000,
});

export const EXPERTS = [
  expert('90000001', 'Zorvik Research', 'official'),
  expert('90000002', 'Grid Gardener', 'postAndShowOrder', '100'),
  expert('90000003', 'Slow and Steady', 'postAndNotShowOrder'),
];

/** Traders who write for others, and who follows whom. */
export const experts: Service = (routes) => {
  const followed = new WeakMap<Account, Set<string>>();
  const listOf = (account: Account): Set<string> => {
    const list = followed.get(account) ?? new Set<string>();
    followed.set(account, list);
    return list;
  };
  const signedIn = { tokens: 'access' } as const;

  routes.get(`${PATH}/publishers/`, () => EXPERTS);
  routes.get(
    `${PATH}/subscriptions/`,
    ({ account }) => [...listOf(account)].map((publisher) => ({ publisher })),
    signedIn,
  );
  routes.post(
    `${PATH}/subscriptions/`,
    ({ account, body }) => {
      const publisher = textField(body, 'publisher');
      if (!EXPERTS.some((each) => each.user_id === publisher)) throw new UnfitField('publisher', 'an expert');
      listOf(account).add(publisher);
    },
    signedIn,
  );
  routes.delete(
    `${PATH}/subscriptions/:publisher/`,
    ({ account, params }) => {
      listOf(account).delete(params.publisher ?? '');
    },
    signedIn,
  );
};
