import { SHARE_CODE_PATHS } from '../../src/lib/account/wirePaths';
import { servicePath } from '../../src/lib/common/wireHosts';
import type { Account } from '../accounts';
import { textField } from '../fields';
import { Refusal, type Service } from '../service';

const REBATES = servicePath('rebateHost');
const TRADE = servicePath('tradeServiceHost');

const SHARE_CODE_UNKNOWN = -99002;
const HAS_INVITER = -20002;
const INVITES_ITSELF = -30007;

/** Fee level, rebate level and invitations. */
export const membership: Service = (routes, { accounts }) => {
  const inviters = new WeakMap<Account, Account>();
  const passedQuiz = new WeakSet<Account>();

  routes.get(
    `${REBATES}/vip/`,
    () => ({
      vip: 0,
      realtime_btc_amount: '0',
      realtime_usdt_amount: '0',
      coin_fee_rate: '0.0005',
      leverage_fee_rate: '0.001',
    }),
    { tokens: 'access' },
  );

  routes.get(
    `${TRADE}/rebate/mine/`,
    ({ account }) => ({
      rebate_level: '20',
      current_level: { level: '20', invite_number: 2, icon: 'commission_25.png' },
      next_level: { level: '25', invite_number: 10, icon: 'commission_25_inactive.png' },
      current_invite_number: accounts.all().filter((each) => inviters.get(each) === account).length,
    }),
    { tokens: 'access' },
  );

  routes.get(`${TRADE}/share_grid/zorvik_link`, ({ account }) => ({ share_code: shareCode(account) }), {
    tokens: 'access',
  });

  routes.get(REBATES + SHARE_CODE_PATHS.ratio, ({ query }) => {
    ownerOf(textField(query, 'share_code'));
    return { ratio: 0.1 };
  });

  routes.post(
    REBATES + SHARE_CODE_PATHS.bind,
    ({ account, body }) => {
      const inviter = ownerOf(textField(body, 'share_code'));
      if (inviter === account) throw new Refusal(INVITES_ITSELF, 'Nobody can invite themselves');
      if (inviters.has(account)) throw new Refusal(HAS_INVITER, 'There is an inviter already');
      inviters.set(account, inviter);
      return {};
    },
    { tokens: 'access' },
  );

  routes.get(
    REBATES + SHARE_CODE_PATHS.inviter,
    ({ account }) => {
      const inviter = inviters.get(account);
      return inviter ? { share_code: shareCode(inviter) } : {};
    },
    { tokens: 'access' },
  );

  routes.get(`${TRADE}/orders/risk_knowledge/`, ({ account }) => ({ passed: passedQuiz.has(account) }), {
    tokens: 'access',
  });

  routes.post(
    `${TRADE}/orders/risk_knowledge/`,
    ({ account }) => {
      passedQuiz.add(account);
      return { passed: true };
    },
    { tokens: 'access' },
  );

  function ownerOf(code: string): Account {
    const owner = accounts.all().find((account) => shareCode(account) === code.toUpperCase());
    if (!owner) throw new Refusal(SHARE_CODE_UNKNOWN, 'There is no such referral code');
    return owner;
  }
};

function shareCode({ uid }: Account): string {
  return `ZV${Number(uid).toString(36).toUpperCase()}`;
}
