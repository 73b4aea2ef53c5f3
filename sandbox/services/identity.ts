/*
 * Takes a user through two levels of identity checks and reports how far they have come. The state
 * sits on the account as kycLevel, the level passed, and review, a check that is under way or has
 * ended without passing. Level one is decided at once by a form. For level two the user fetches a
 * token, the script served here hands it in, and that starts a review which the exchange's clock
 * passes after REVIEW_MS. A command for tests can set any of these results directly.
 */
import { IDENTITY_PATHS, KYC_RESULTS, TEST_VENDOR_PATH } from '@/lib/account/wireIdentity';
import { servicePath } from '@/lib/common/wireHosts';
import { type Account, accountName, type IdentityReview } from '../accounts';
import { readKycLevel } from '../commands';
import { optionalText, recordField, textField, UnfitField } from '../fields';
import { DOCUMENT } from '../identityGate';
import { finished } from '../operations';
import { type Call, Refusal, Reply, type Service } from '../service';
import { admitToCheck, handIn } from '../vendorChecks';

const REVIEW_MS = 30_000;
const MOST_RESETS = 3;

/**
 * Sending and checking a code must name the same purpose, so both use this one.
 */
const PHONE_CHECK = 'kyc';
const CODE_REFUSED = -1000;
const LEVEL_MISSING = -4;
const NUMBER_UNFIT = -3401;
const DOCUMENT_UNFIT = -3402;
const RESET_REFUSED = -3403;
const TOKEN_UNKNOWN = -3404;

/** Name and date of birth of every user here. */
const PERSON = { firstName: 'Alex', middleName: '', lastName: 'Sample', dob: '1990-04-12' };

/** Social Security numbers that are never given out. */
const NEVER_GIVEN = /^(000|666)|^\d{3}-?00|0000$/;
/**
 * Typed as unknown so that includes accepts whatever value the request body holds.
 */
const DOCUMENTS: readonly unknown[] = ['ID_CARD', 'PASSPORT'];

/** Script with the vendor's functions, and one button that hands documents in. */
const WEB_KIT = `
window.snsWebSdk = {
  init: (token) => {
    const kit = {
      withConf: () => kit,
      withOptions: () => kit,
      on: () => kit,
      build: () => kit,
      launch: (place) => {
        const button = document.createElement('button');
        button.textContent = 'Hand in';
        button.onclick = async () => {
          // The frame has no origin of its own: it may send, and hears no answer.
          await fetch('{vendor}/documents', { method: 'POST', mode: 'no-cors', body: JSON.stringify({ token }) });
          button.textContent = 'Handed in';
        };
        document.querySelector(place).append(button);
      },
    };
    return kit;
  },
};`;

/**
 * Identity checks. Level one is a form, level two a check of documents that takes half a minute. Social Security
 * numbers are looked at and forgotten.
 */
export const identity: Service = (routes, exchange) => {
  const host = servicePath('accountServiceHost');
  const access = { tokens: 'access' } as const;
  // Counts resets per account object. The entries are held weakly, so an account that is dropped
  // takes its count with it.
  const resets = new WeakMap<Account, number>();

  // Runs when the documents are handed in, which may be long after the token was given. The
  // account is therefore checked again here, and nothing happens unless it stands at level one.
  const beginReview = (account: Account) => {
    refuseEnded(account);
    if (account.kycLevel !== 1) return;
    const review: IdentityReview = { level: 2, result: 'REVIEWING', reasons: [], details: [] };
    account.review = review;
    exchange.clock.after(REVIEW_MS, () => {
      // Compares the object itself, not its contents: if a reset or a command has put something
      // else into account.review meanwhile, this timer belongs to an old check and must not pass
      // the level.
      if (account.review === review) pass(account, 2);
    });
  };

  routes.get(host + IDENTITY_PATHS.record, ({ account }) => recordOf(account), access);

  routes.post(
    host + IDENTITY_PATHS.levelOne,
    ({ account, body }) => {
      refuseEnded(account);
      // The site decides on the form: MAIN proves a phone number by a code, any other value needs
      // a document type and a number.
      if (body.site === 'MAIN') {
        checkPhone(body);
        // Raises the level from 0 and no other. Sending the form again at level two would
        // otherwise throw the user back to one and clear the review.
        if (account.kycLevel === 0) pass(account, 1);
        return {};
      }
      if (!DOCUMENTS.includes(body.documentType)) throw new Refusal(DOCUMENT_UNFIT, 'This document is not accepted');
      checkNumber(textField(recordField(body, 'profile'), 'ssnTin'), /^\d{3}-\d{2}-\d{4}$/);
      if (account.kycLevel === 0) pass(account, 1);
      return {};
    },
    access,
  );

  routes.post(
    `${host}/account/send_kyc_verify_code`,
    ({ body }) => {
      const channel = body.type === 'voice' ? 'voice' : 'sms';
      const phone = accountName(textField(body, 'account'));
      // The answer's key follows the channel, sms_code_id or voice_code_id, the names under which
      // checkPhone expects the id back.
      return finished({ [`${channel}_code_id`]: exchange.codes.send(channel, { email: '', phone }, PHONE_CHECK) });
    },
    access,
  );

  function checkPhone(body: Call['body']): void {
    // A voice code wins if the body has both kinds. The id is read from the field of the same
    // kind, such as voice_code_id.
    const kind = body.voice_code ? 'voice_code' : 'sms_code';
    const phone = accountName(textField(body, 'phone'));
    // Whatever fails in here, a missing field as well as a wrong code, reaches the user as the
    // same refusal. The phone is read before it, so its errors keep their own form.
    try {
      exchange.codes.check(textField(body, `${kind}_id`), phone, PHONE_CHECK, textField(body, kind));
    } catch {
      throw new Refusal(CODE_REFUSED, 'The verification code is wrong');
    }
  }

  routes.post(
    host + IDENTITY_PATHS.number,
    ({ account, body }) => {
      // Nine digits without dashes, while the level one form wants them with dashes. The number is
      // not stored; it just clears the reason that asked for it.
      checkNumber(textField(body, 'ssn'), /^\d{9}$/);
      const { review } = account;
      if (review) account.review = { ...review, reasons: review.reasons.filter((reason) => reason !== 'EMPTYSSN') };
      return {};
    },
    access,
  );

  routes.get(
    host + IDENTITY_PATHS.vendorToken,
    ({ account }) => {
      if (account.kycLevel === 0) throw new Refusal(LEVEL_MISSING, 'The first level is missing');
      refuseEnded(account);
      // Hands over a callback, not a started review: asking for a token changes nothing on the
      // account.
      return { token: admitToCheck(exchange, () => beginReview(account)) };
    },
    access,
  );

  routes.post(
    host + IDENTITY_PATHS.resetLevelTwo,
    ({ account, body }) => {
      if (!DOCUMENTS.includes(body.docType)) throw new Refusal(DOCUMENT_UNFIT, 'This document is not accepted');
      if (account.kycLevel !== 1) throw new Refusal(RESET_REFUSED, 'There is no check to begin again');
      // The count is stored after all checks, so refused attempts do not use one up. Three resets
      // go through, and the fourth is refused.
      const count = (resets.get(account) ?? 0) + 1;
      if (count > MOST_RESETS) throw new Refusal(RESET_REFUSED, `KYC_RESET_COUNT_TOO_MUCH:${MOST_RESETS}`);
      resets.set(account, count);
      account.review = undefined;
      return {};
    },
    access,
  );

  routes.get(
    `${TEST_VENDOR_PATH}/web-sdk.js`,
    ({ headers }) => {
      // The address is taken from the request's own host, so the script calls back to the server
      // that delivered it, whatever its port.
      const script = WEB_KIT.replace('{vendor}', `http://${headers.host}${TEST_VENDOR_PATH}`);
      return new Reply(Buffer.from(script), { 'content-type': 'text/javascript' });
    },
    { plain: true },
  );

  // Stands in for the vendor: the documents behind the token are with the reviewers now.
  routes.post(
    `${TEST_VENDOR_PATH}/documents`,
    ({ body }) => {
      // handIn looks the token up and tells by its result whether it was known; the route has no
      // account, so the token alone says whose check begins.
      if (!handIn(exchange, textField(body, 'token'))) throw new Refusal(TOKEN_UNKNOWN, 'This token admits nobody');
      return {};
    },
    { bare: true },
  );

  /** `kycLevel` alone passes a level; `result` with its reasons ends the check of the level after it. */
  exchange.command('identity', (body) => {
    const account = exchange.accountFor(body);
    const { userId } = account;
    if (body.result === undefined) pass(account, readKycLevel(body));
    else {
      const result = KYC_RESULTS.find((word) => word === body.result);
      if (!result) throw new UnfitField('result', KYC_RESULTS.join(', '));
      // The level is set first, because the next line reads it to decide which check the result
      // belongs to.
      if (body.kycLevel !== undefined) account.kycLevel = readKycLevel(body);
      // PASSED means level two whatever came before. Otherwise the result belongs to the level
      // being tried: at kycLevel 0 a FAILED ends the first check, at 1 the second.
      const level = result === 'PASSED' || account.kycLevel > 0 ? 2 : 1;
      if (result === 'PASSED') account.kycLevel = level;
      const province = optionalText(body, 'province') || undefined;
      account.review = { level, result, province, reasons: texts(body, 'reasons'), details: texts(body, 'details') };
    }
    return { userId, kycLevel: account.kycLevel };
  });
};

/**
 * Clearing the review matters as much as the level: recordOf would go on showing the old result
 * for a level that has a review.
 */
function pass(account: Account, level: Account['kycLevel']): void {
  account.kycLevel = level;
  account.review = undefined;
}

/** Refuses users who were refused for good: they get no further by trying again, also with a token from before. */
function refuseEnded({ review }: Account): void {
  if (review?.result === 'FAILED') throw new Refusal(LEVEL_MISSING, 'The check has ended');
}

/**
 * Checks the form first, then the numbers that do not exist. The dashes are optional in
 * NEVER_GIVEN, so it serves both forms: 123-00-4567 and 123004567 are refused alike.
 */
function checkNumber(number: string, form: RegExp): void {
  if (!form.test(number) || NEVER_GIVEN.test(number)) {
    throw new Refusal(NUMBER_UNFIT, 'There is no such number. Please check its digits.');
  }
}

function texts(body: Readonly<Record<string, unknown>>, name: string): string[] {
  // A missing list counts as an empty one; a list with one entry that is not text is refused as a
  // whole.
  const list = body[name] ?? [];
  if (!Array.isArray(list) || list.some((text) => typeof text !== 'string'))
    throw new UnfitField(name, 'a list of texts');
  return list;
}

function recordOf({ kycLevel, review }: Account): Record<string, unknown> {
  const entry = (level: number) => {
    // A review speaks for its own level, and kycLevel for the other. At kycLevel 1 with a running
    // review of level two, the entries read PASSED and REVIEWING.
    if (review?.level !== level) return { level, result: level <= kycLevel ? 'PASSED' : 'NOT_STARTED' };
    const { result, reasons, details } = review;
    return { level, result, failReason: reasons, failReasonDetails: details };
  };
  return {
    kycInfo: {
      levelInfo: [entry(1), entry(2)],
      region: 'USA',
      province: review?.province ?? 'CA',
      userLevel: 0,
      userInfo: kycLevel === 2 ? { ...PERSON, docInfo: [DOCUMENT] } : undefined,
    },
    isOpenRegion: true,
    isNewUser: kycLevel === 0,
    isNewRule: false,
    kycLevel,
  };
}
