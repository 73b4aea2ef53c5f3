import type { Addresses } from './codes';
import type { Exchange } from './exchange';
import { optionalText } from './fields';
import { ask, type StepAnswer, type Steps } from './operations';
import { Refusal } from './service';
import { isAuthenticatorCode } from './totp';

/** Codes that a step can ask for, by their names in its `require` list. */
export type CodeKind = 'email_code' | 'sms_code' | 'verify_otp';

export interface Confirmation extends Addresses {
  /** Purpose of the codes, in the words of the app: "login", "register". */
  readonly usage: string;
  readonly kinds: readonly CodeKind[];
  readonly authenticator?: string;
}

/** Purposes of codes for signed-in users. The app knows their addresses, so the steps don't name them. */
const OF_SIGNED_IN: readonly string[] = ['bind_otp', 'account_bind', 'account_unbind', 'close_user'];

const AUTHENTICATOR_WRONG = -4209;
const ONE_OF_SEVERAL_WRONG = -4212;

/** Sends the codes that are needed and waits until the user has typed them. */
export function* confirm(exchange: Exchange, { usage, kinds, authenticator = '', ...to }: Confirmation): Steps<void> {
  const { codes, clock } = exchange;
  const ids = {
    email_code_id: kinds.includes('email_code') ? codes.sendFirst(to.email, usage) : undefined,
    sms_code_id: kinds.includes('sms_code') ? codes.sendFirst(to.phone, usage) : undefined,
  };
  const step = {
    require: kinds,
    data: {
      ...ids,
      maskAccounts: OF_SIGNED_IN.includes(usage) ? undefined : maskAccounts(to),
      verification_code_token_data: { token: codes.allow(to) },
    },
  };

  const checks: Record<CodeKind, (answer: StepAnswer) => void> = {
    email_code: (answer) => {
      const id = optionalText(answer, 'email_code_id') || ids.email_code_id || '';
      codes.check(id, to.email, usage, optionalText(answer, 'email_code'));
    },
    sms_code: (answer) => {
      // The user can have the code read out instead: then the fields have another name.
      const kind = answer.voice_code ? 'voice_code' : 'sms_code';
      const id = optionalText(answer, `${kind}_id`) || ids.sms_code_id || '';
      codes.check(id, to.phone, usage, optionalText(answer, kind));
    },
    verify_otp: (answer) => {
      if (isAuthenticatorCode(authenticator, optionalText(answer, 'otp_code'), clock.now())) return;
      throw new Refusal(AUTHENTICATOR_WRONG, 'The authenticator code is wrong');
    },
  };

  yield* ask(step, (answer) => {
    for (const kind of kinds) {
      try {
        checks[kind](answer);
      } catch (error) {
        if (!(error instanceof Refusal) || kinds.length === 1) throw error;
        const type = kind === 'verify_otp' ? 'otp' : kind.replace('_code', '');
        throw new Refusal(ONE_OF_SEVERAL_WRONG, `${error.message}, type=${type}`);
      }
    }
  });
}

function maskAccounts({ email, phone }: Addresses): { account_type: string; account_value: string }[] {
  const masked = [];
  if (email) masked.push({ account_type: 'email', account_value: email.replace(/^([^@]{0,3})[^@]*/, '$1****') });
  if (phone) masked.push({ account_type: 'phone', account_value: phone.replace(/^(.{6}).*(.{4})$/, '$1****$2') });
  return masked;
}
