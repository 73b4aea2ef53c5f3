/*
 * Plays the wallet service and the bank-linking vendor for US dollar accounts. A link token is
 * opened first, the vendor's test route turns it into a public token, and only then can the
 * account be added, or renewed if the link was opened for an existing one. The state lives in one
 * LinkedBanks per exchange, which the payments service reaches through linkedBankOf. Commands plan
 * in advance how a user's next account is treated, or let the present one expire.
 */
import { servicePath } from '@/lib/common/wireHosts';
import { DOLLAR_PATHS } from '@/lib/trade/wireDollars';
import {
  ACH_PROCESSORS,
  LINK_REFUSALS,
  REVIEW_REFUSALS,
  TEST_LINK_PATH,
  type WireNewLink,
} from '@/lib/trade/wireLinkedBanks';
import type { Account } from '../accounts';
import { CommandRefused, type Exchange } from '../exchange';
import { optionalText, textField, UnfitField, wholeNumber } from '../fields';
import { refuseUnverified } from '../identityGate';
import { perExchange } from '../perExchange';
import { type Call, Refusal, type Service } from '../service';
import { type LinkedBank, LinkedBanks, USUAL_PLAN } from '../trading/linkedBanks';

const REFUSED = 40_300_620;
/** Account at the vendor's test bank. */
const TEST_LINK = {
  institution: { id: 'ins_1', name: 'First Test Bank' },
  account: { id: 'acc_1', name: 'Checking', mask: '6789' },
};

/** A refusal with the word by which the app tells what was wrong. */
export const refuseLink = (mcode: string) => new Refusal(REFUSED, `TAPI_WALLET_${mcode}`, { mcode });

const linkedBanksOf = perExchange(({ clock }) => new LinkedBanks(clock));

/**
 * Looks only among the user's own accounts, so the id of somebody else's is refused just like one
 * that doesn't exist. The id comes unchecked from a request; strict comparison means that a
 * missing one or one of another type finds nothing.
 */
export function linkedBankOf(exchange: Exchange, { userId }: Account, id: unknown): LinkedBank {
  const bank = linkedBanksOf(exchange)
    .of(userId)
    .find((each) => each.id === id);
  if (!bank) throw refuseLink('DATA_NOT_FOUND');
  return bank;
}

/** Bank accounts that are linked through a vendor: linked, proved, renewed and removed. */
export const linkedBanks: Service = (routes, exchange) => {
  const host = servicePath('walletApiHost');
  const signed = { signed: true } as const;
  const trade = { tokens: 'spot' } as const;
  const banks = () => linkedBanksOf(exchange);

  /** Refuses a second linked account. One that was refused doesn't count. */
  const refuseSecond = ({ userId }: Account) => {
    const isKept = ({ status }: LinkedBank) => status !== 'FAILD';
    if (banks().of(userId).some(isKept)) throw refuseLink('CIRCLE_ACH_ACCOUNT_TOO_MUCH');
  };
  const refusePlanned = ({ userId }: Account) => {
    // Acts only on reasons from LINK_REFUSALS; a plan with a review reason stays in place. The
    // plan is deleted before the refusal is thrown, so it strikes once and the next attempt goes
    // on.
    const reason = LINK_REFUSALS.find((each) => each === banks().plans.get(userId)?.reason);
    if (!reason) return;
    banks().plans.delete(userId);
    throw refuseLink(reason);
  };

  routes.get(
    host + DOLLAR_PATHS.linkToken,
    ({ account, query }) => {
      refuseUnverified(account);
      const { ach_account_id: id } = query;
      // A link for an existing account renews it, so the check for a second account, which would
      // refuse it, is skipped.
      if (id) return { token: banks().openLink(account.userId, linkedBankOf(exchange, account, id).id) };
      refuseSecond(account);
      return { token: banks().openLink(account.userId) };
    },
    signed,
  );
  // Stands in for the vendor: the user has gone through its screens.
  routes.post(
    TEST_LINK_PATH,
    ({ body }) => {
      const public_token = banks().passLink(textField(body, 'link_token'));
      if (!public_token) throw refuseLink('CIRCLE_ACH_PLAID_ERROR');
      return { public_token, ...TEST_LINK };
    },
    { bare: true },
  );

  routes.get(host + DOLLAR_PATHS.linkedBanks, ({ account }) => banks().of(account.userId).map(recordOf), signed);
  routes.post(
    host + DOLLAR_PATHS.linkedBanks,
    ({ account, body }) => {
      const link = linkIn(body);
      const channel = ACH_PROCESSORS.find((each) => each === link.channel);
      if (!channel) throw refuseLink('CIRCLE_PARAMETER_ERROR');
      // The channel and the link are checked before the planned refusal, so a request that fails
      // on either doesn't use up the plan.
      if (!banks().takeLink(account.userId, { publicToken: link.plaid_public_token })) {
        throw refuseLink('CIRCLE_ACH_PLAID_ERROR');
      }
      refusePlanned(account);
      // Checked here again, because two links can be opened while the user has no account yet, and
      // both could otherwise be added.
      refuseSecond(account);
      return recordOf(banks().add(account.userId, channel, link));
    },
    signed,
  );
  routes.delete(
    `${host}${DOLLAR_PATHS.linkedBanks}:id/`,
    ({ account, params }) => {
      banks().remove(linkedBankOf(exchange, account, params.id));
      return {};
    },
    signed,
  );
  routes.post(
    host + DOLLAR_PATHS.linkRenewed,
    ({ account, body }) => {
      const bank = linkedBankOf(exchange, account, body.id);
      // The link must have been opened for this very account; one that was opened for a new
      // account carries no id of a bank.
      if (!banks().takeLink(account.userId, { bankId: bank.id })) throw refuseLink('CIRCLE_ACH_RE_AUTHENTICATION');
      banks().renew(bank);
      return {};
    },
    signed,
  );
  routes.post(
    host + DOLLAR_PATHS.linkProof,
    ({ account, body }) => {
      const bank = linkedBankOf(exchange, account, body.id);
      // The answer and the file are only checked for being there; neither is passed on to prove.
      if (typeof body.is_joint !== 'boolean') throw new UnfitField('is_joint', 'true or false');
      textField(body, 'file');
      if (!bank.verify_required) throw refuseLink('CIRCLE_ACH_STATUS_INVALID');
      banks().prove(bank);
      return {};
    },
    trade,
  );

  /**
   * Sets how the next bank account that a user links is treated: `{account, needsProof: true, reason, reviewMs,
   * expiresMs}`, each as usual when absent. With `{account, expire: true}` the link of the present one runs out.
   */
  exchange.command('linkedBanks', (body) => {
    const { userId } = exchange.accountFor(body);
    if (body.expire === true) {
      const bank = banks()
        .of(userId)
        .find(({ status }) => status === 'SUCCESS');
      if (!bank) throw new CommandRefused('No linked bank account is in use');
      banks().expire(bank);
      return { id: bank.id };
    }
    const reason = optionalText(body, 'reason');
    const reasons: readonly string[] = [...LINK_REFUSALS, ...REVIEW_REFUSALS];
    if (reason && !reasons.includes(reason)) throw new UnfitField('reason', reasons.join(', '));
    const time = (name: string, usual: number) => (body[name] === undefined ? usual : wholeNumber(body, name));
    // Replaces the earlier plan as a whole: a second command with just a reason sets needsProof
    // back to false and both times to the usual ones. The command's expiresMs is the plan's
    // lifeMs.
    banks().plans.set(userId, {
      needsProof: body.needsProof === true,
      reason,
      reviewMs: time('reviewMs', USUAL_PLAN.reviewMs),
      lifeMs: time('expiresMs', USUAL_PLAN.lifeMs),
    });
    return {};
  });
};

/**
 * Strips the two fields that stay inside the sandbox. Any other field of a LinkedBank goes out to
 * the app, so one that is added there shows up in the answers.
 */
const recordOf = ({ userId, plan, ...record }: LinkedBank) => record;

const linkIn = (body: Call['body']): WireNewLink => ({
  channel: textField(body, 'channel'),
  plaid_public_token: textField(body, 'plaid_public_token'),
  plaid_institution_name: optionalText(body, 'plaid_institution_name'),
  plaid_account_mask: optionalText(body, 'plaid_account_mask'),
});
