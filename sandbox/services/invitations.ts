/*
 * Serves the referral side of the sandbox: a user's code, the binding of a user to an inviter, and
 * the rebates earned by inviting. Codes aren't stored: shareCode derives one from an account's
 * uid, and ownerOf finds an account by deriving codes until one matches. Who invited whom, and
 * what it earned, is kept in the rebate books of the current trading state, which the bind route
 * writes and the statistics read. Rebates pass through dollarsOf for totals and through recordOf
 * for lists.
 */
import { DAY } from '@/lib/common/durations';
import { SHARE_CODE_PATHS } from '../../src/lib/account/wirePaths';
import {
  COMMISSION_PATHS,
  REBATE_READS,
  REBATE_VERSION,
  REFERRAL_PATHS,
  RebateType,
} from '../../src/lib/account/wireRebates';
import { SafeDecimal } from '../../src/lib/common/SafeDecimal';
import { servicePath } from '../../src/lib/common/wireHosts';
import type { Account } from '../accounts';
import { dayStart } from '../days';
import { textField } from '../fields';
import { tokenPage, wholeNumberOf } from '../pages';
import { Refusal, type Service } from '../service';
import { tradingOf } from '../trading/current';
import type { Rebate } from '../trading/rebates';

const REBATES = servicePath('rebateHost');
const TRADE = servicePath('tradeServiceHost');
const BROKER = servicePath('brokerApiHost');

const SHARE_CODE_UNKNOWN = -99002;
/** Error code for an unknown referral code that somebody only looks up. */
const NO_SUCH_CODE = 40400500;
const HAS_INVITER = -20002;
const INVITES_ITSELF = -30007;

const PAGE_SIZE = 20;
/** Part of the fees that users with a referral code save. */
const DISCOUNT = 0.1;

/** Referral codes, the users who signed up with them, and the rewards for inviting them. */
export const invitations: Service = (routes, exchange) => {
  const { accounts, clock } = exchange;
  // Asked anew at each use instead of being kept, so that a handler works with the books that
  // tradingOf returns at that moment.
  const rebates = () => tradingOf(exchange).rebates;

  // Only current_invite_number is counted. The two levels are constants and don't move with it.
  routes.get(
    `${TRADE}/rebate/mine/`,
    ({ account }) => ({
      rebate_level: '20',
      current_level: { level: '20', invite_number: 2, icon: 'commission_25.png' },
      next_level: { level: '25', invite_number: 10, icon: 'commission_25_inactive.png' },
      current_invite_number: rebates().invitedBy(account.userId).people,
    }),
    { tokens: 'access' },
  );

  routes.get(`${TRADE}/share_grid/zorvik_link`, ({ account }) => ({ share_code: shareCode(account) }), {
    tokens: 'access',
  });

  routes.get(REBATES + SHARE_CODE_PATHS.ratio, ({ query }) => {
    // Called for its refusal alone: the ratio is the same for every code that has an owner.
    ownerOf(textField(query, 'share_code'), NO_SUCH_CODE);
    return { ratio: DISCOUNT };
  });

  routes.post(
    REBATES + SHARE_CODE_PATHS.bind,
    ({ account, body }) => {
      const inviter = ownerOf(textField(body, 'share_code'));
      // Compares objects, not ids, so accounts.all() must hold the very object that the call
      // carries as its account. All three checks come before invite, so a refused request leaves
      // the books as they were.
      if (inviter === account) throw new Refusal(INVITES_ITSELF, 'Nobody can invite themselves');
      if (rebates().inviterOf(account.userId)) throw new Refusal(HAS_INVITER, 'There is an inviter already');
      rebates().invite(account.userId, inviter.userId);
      return {};
    },
    { tokens: 'access' },
  );

  routes.get(
    REBATES + SHARE_CODE_PATHS.inviter,
    ({ account }) => {
      const userId = rebates().inviterOf(account.userId);
      const inviter = accounts.all().find((each) => each.userId === userId);
      // An empty list is written as null: the service has nothing to say about users whom nobody invited.
      return inviter ? { share_code: shareCode(inviter) } : [];
    },
    { tokens: 'access' },
  );

  routes.get(
    REBATES + REBATE_VERSION + REBATE_READS.rebateBaseFullGet,
    (call) => {
      const { account } = call;
      const all = rebates().of(account.userId);
      const midnight = dayStart(call, clock.now());
      const { people, traders } = rebates().invitedBy(account.userId);
      const counts = { invite_count: people, invite_rebate_count: traders };
      // The window includes its first moment and excludes its last: a rebate at exactly midnight
      // belongs to today. The two invitation counts aren't limited to this window and are the same
      // in both blocks.
      const yesterday = all.filter(({ at }) => at >= midnight - DAY && at < midnight);
      return {
        basic_info: {
          current: { rebate_total: dollarsOf(all), ...counts },
          yesterday: { rebate_total: dollarsOf(yesterday), ...counts },
        },
        rebate_level: { spot: { current_level_data: { level_ration: 0.2 } } },
      };
    },
    { tokens: 'access' },
  );

  routes.get(
    REBATES + REBATE_VERSION + REBATE_READS.commissionRebatesGet,
    ({ account, query }) => {
      // A limit of 0 falls back to 20, as an absent one does.
      const size = wholeNumberOf(query.limit) || PAGE_SIZE;
      const { results, ...next } = tokenPage(rebates().of(account.userId), query.page_token, size, recordOf);
      return { rebates: results, ...next };
    },
    { tokens: 'access' },
  );

  const access = { tokens: 'access' } as const;
  // Without `from` the bound is 0 and all rebates count. Text that isn't a number becomes NaN,
  // which no time reaches, so nothing is summed.
  routes.get(
    BROKER + COMMISSION_PATHS.total,
    ({ account, query }) => [
      {
        value: dollarsOf(
          rebates()
            .of(account.userId)
            .filter(({ at }) => at >= Number(query.from ?? 0)),
        ),
      },
    ],
    access,
  );
  // A limit of 0 turns into undefined here, and slice then returns the whole list, not an empty
  // one.
  routes.get(
    BROKER + COMMISSION_PATHS.rebates,
    ({ account, query }) =>
      rebates()
        .of(account.userId)
        .slice(0, wholeNumberOf(query.limit) || undefined)
        .map(recordOf),
    access,
  );
  // Counts two generations. With two friends, one of whom invited three people, child_node_count
  // is "2" and total_node_count is "5".
  routes.get(
    BROKER + COMMISSION_PATHS.users,
    ({ account }) => {
      const { people } = rebates().invitedBy(account.userId);
      const friends = rebates().friendsOf(account.userId);
      const theirs = friends.reduce((sum, friend) => sum + rebates().invitedBy(friend).people, 0);
      return { child_node_count: String(people), total_node_count: String(people + theirs) };
    },
    access,
  );
  routes.get(
    TRADE + REFERRAL_PATHS.history,
    ({ account, query }) => {
      const friends = rebates().friendsOf(account.userId);
      // indexOf gives -1 for an absent or unknown last_id, so the page then starts at the first
      // friend. With 45 friends and no limit, the first page has 20 and has_more is true; after
      // the 40th friend 5 are left and it is false.
      const left = friends.slice(friends.indexOf(query.last_id ?? '') + 1);
      const size = wholeNumberOf(query.limit) || PAGE_SIZE;
      return { data: left.slice(0, size).map((id) => ({ id })), has_more: left.length > size };
    },
    access,
  );

  function ownerOf(code: string, refusal = SHARE_CODE_UNKNOWN): Account {
    // Codes are in capitals, so what the user typed is raised to capitals before the comparison.
    const owner = accounts.all().find((account) => shareCode(account) === code.toUpperCase());
    if (!owner) throw new Refusal(refusal, 'There is no such referral code');
    return owner;
  }
};

/**
 * The uid in base 36 behind a fixed prefix: 1000000 becomes ZVLFLS. Changing this formula changes
 * the code of every account at once, since ownerOf relies on it too.
 */
const shareCode = ({ uid }: Account): string => `ZV${Number(uid).toString(36).toUpperCase()}`;

const dollarsOf = (rebates: readonly Rebate[]): string =>
  SafeDecimal.sum(rebates.map(({ dollars }) => dollars)).toString();

const recordOf = ({ at, coin, amount }: Rebate) => ({
  timestamp: at,
  rebate_type: RebateType.SPOT,
  value: amount.toString(),
  coin,
});
