import type { WireQuotaRule } from '@/lib/balances/wire';
import { DAY, HOUR } from '@/lib/common/durations';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { servicePath } from '@/lib/common/wireHosts';
import { ACH_PROCESSORS } from '@/lib/trade/wireLinkedBanks';
import { WALLET_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Account } from '../accounts';
import type { Exchange } from '../exchange';
import { textField, wholeNumber } from '../fields';
import { Refusal, type Service } from '../service';
import { cardBooksOf } from '../trading/cardBooks';
import { tradingOf } from '../trading/current';
import { worthOf } from '../trading/worth';
import { leftFromLinkedBanks } from './linkedBankPayments';

/** US dollars that users may withdraw in a day, by identity level. */
const DAILY_QUOTAS = ['0', '10000', '1000000'];
/** US dollars that may come in through one channel in a day. */
const DAILY_DEPOSITS = new SafeDecimal(10_000);
const LINKED_BANKS = ACH_PROCESSORS.map((processor) => `${processor}-ACH`);
const USUAL_HOURS = 24;
const WITHDRAWALS_RESTRICTED = 40_300_420;

/** US dollars withdrawn since 00:00 UTC: the limit is the same wherever somebody is. */
function withdrawnToday(exchange: Exchange, { userId }: Account): SafeDecimal {
  const now = exchange.clock.now();
  return tradingOf(exchange).worths.paidSince(userId, now - (now % DAY)).out;
}

/** US dollars that a user may still withdraw today. */
export function leftToWithdraw(exchange: Exchange, account: Account): SafeDecimal {
  return SafeDecimal.max(0, new SafeDecimal(DAILY_QUOTAS[account.kycLevel]).sub(withdrawnToday(exchange, account)));
}

/**
 * Stops withdrawals for a day after a change that somebody else could have made. With `sparesDollars`, dollars may
 * still leave.
 */
export function restrict(
  { clock }: Exchange,
  account: Account,
  reason: string,
  { hours = USUAL_HOURS, sparesDollars = false } = {},
): void {
  account.restriction = { reason, until: clock.now() + hours * HOUR, sparesDollars };
}

const restrictionOf = ({ clock }: Exchange, { restriction }: Account) =>
  restriction && restriction.until > clock.now() ? restriction : undefined;

export function refuseRestricted(exchange: Exchange, account: Account, what: 'coins' | 'dollars'): void {
  const restriction = restrictionOf(exchange, account);
  if (!restriction || (what === 'dollars' && restriction.sparesDollars)) return;
  const restrict_expired_on = Math.floor(restriction.until / 1000);
  throw new Refusal(WITHDRAWALS_RESTRICTED, 'Withdrawals are stopped for a while', { restrict_expired_on });
}

/** How much users may withdraw, and when they can't. */
export const withdrawLimits: Service = (routes, exchange) => {
  const host = servicePath('walletApiHost');
  const access = { tokens: 'access' } as const;

  routes.get(
    host + WALLET_SERVICE_PATHS.quotaRules,
    (): WireQuotaRule[] =>
      DAILY_QUOTAS.map((quota, level) => ({ currency: 'USD', kyc_level: level, quota, period: 1 })),
    access,
  );
  routes.get(
    host + WALLET_SERVICE_PATHS.usedQuota,
    ({ account }) => ({ used: withdrawnToday(exchange, account).toFixed(2) }),
    access,
  );
  routes.get(
    host + WALLET_SERVICE_PATHS.remainingQuota,
    ({ account, query }) => {
      const { dollars, ledger } = tradingOf(exchange);
      const detail = (checkType: string, quota: SafeDecimal) => ({
        checkType,
        quota: SafeDecimal.max(0, quota).toFixed(8),
      });
      if (query.direction === 'deposit') {
        const { channel = '' } = query;
        const { userId } = account;
        const left =
          (channel.endsWith('-CARD') && cardBooksOf(dollars)?.quotaLeft(userId)) ||
          (LINKED_BANKS.includes(channel) && leftFromLinkedBanks(exchange, userId)) ||
          (channel === 'STRIPE-ACH' && dollars.leftToPay(userId));
        return { details: [detail('DEPOSIT_ROLLING_QUOTA_CHECK', left || DAILY_DEPOSITS)] };
      }
      const left = leftToWithdraw(exchange, account);
      // Money that came from a bank must stay for some days, also as a coin; all else may leave.
      const locked = dollars.locked(account.userId);
      if (query.channel === 'COIN') {
        const { total } = worthOf(tradingOf(exchange), account.userId);
        return {
          details: [
            detail('COINOUT_ROLLING_QUOTA_CHECK', left),
            detail('COINOUT_TPLUSN_QUOTA_CHECK', total.sub(locked)),
          ],
        };
      }
      const free = ledger.free(account.userId, 'USD').sub(locked);
      return {
        details: [detail('WITHDRAWAL_ROLLING_QUOTA_CHECK', left), detail('WITHDRAWAL_TPLUSN_QUOTA_CHECK', free)],
      };
    },
    access,
  );

  routes.get(
    `${servicePath('accountServiceHost')}/user/has_high_risk`,
    ({ account }) => {
      const restriction = restrictionOf(exchange, account);
      if (!restriction) return { restrict_withdraw: false };
      const restrict_expired_on = Math.floor(restriction.until / 1000);
      return { restrict_withdraw: true, restrict_reason: restriction.reason, restrict_expired_on };
    },
    access,
  );

  /**
   * Stops a user's withdrawals for some hours, with one of the reasons that the app knows or another. With `coins:
   * true` dollars may leave.
   */
  exchange.command('restrict', (body) => {
    const hours = body.hours === undefined ? USUAL_HOURS : wholeNumber(body, 'hours');
    restrict(exchange, exchange.accountFor(body), textField(body, 'reason'), {
      hours,
      sparesDollars: body.coins === true,
    });
    return {};
  });
};
