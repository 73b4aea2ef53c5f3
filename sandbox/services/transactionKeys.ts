/*
 * Lets a user prove a pending transaction by a solved captcha, a passkey or a biometric signature.
 * The proofs are tied to the transaction's nonce: one route hands it out as a challenge, and
 * another compares what comes back with it or checks a signature over it. Success adds a mark to
 * the transaction's `proved` set, while a refusal leaves the set as it was. The `confirmations`
 * command sets which kinds an account is asked for and the public key that signatures are checked
 * with.
 */
import { createHash, verify } from 'node:crypto';
import { TRANSACTION_PATHS } from '@/lib/account/wireTransactions';
import { servicePath } from '@/lib/common/wireHosts';
import { optionalText, recordField, textField, UnfitField } from '../fields';
import { type Call, Refusal, type Service } from '../service';
import { EXTRA_KINDS, type ExtraKind, TRANSACTION_REFUSED, transactionsOf } from '../transactions';

/**
 * Node's base64 decoder also accepts the URL-safe alphabet, so this reads passkey fields and
 * ordinary base64 alike.
 */
const bytes = (text: string) => Buffer.from(text, 'base64');

/** Answer of the vendor's test account to each puzzle. */
const SOLVED = 'sandbox';

/** Captchas and keys by which users confirm what moves their money. */
export const transactionKeys: Service = (routes, exchange) => {
  const host = servicePath('accountServiceHost');
  const access = { tokens: 'access' } as const;
  const all = transactionsOf(exchange);
  const transactionOf = ({ account, body }: Call) => all.find(account, textField(body, 'txn_id'));

  routes.post(
    host + TRANSACTION_PATHS.captcha,
    (call) => {
      const { id, nonce } = transactionOf(call);
      return { captcha_data: JSON.stringify({ gt: 'sandbox', challenge: nonce, success: 1 }), request_id: id };
    },
    access,
  );
  routes.post(
    host + TRANSACTION_PATHS.solvedCaptcha,
    (call) => {
      const { nonce, proved } = transactionOf(call);
      const { geetest_challenge, geetest_validate } = recordField(call.body, 'captcha_data');
      if (geetest_challenge !== nonce || geetest_validate !== SOLVED) {
        throw new Refusal(TRANSACTION_REFUSED, 'The captcha is not solved');
      }
      proved.add('captcha');
      return {};
    },
    access,
  );

  /** Checks a signature of the user's key. Users without a key can't confirm anything by it. */
  const check = (call: Call, signed: Buffer, signature: string): void => {
    // The key belongs to the account, not to the request, so a caller can't supply one along with
    // the signature.
    const { publicKey } = call.account;
    if (!publicKey || !verify('sha256', signed, publicKey, bytes(signature))) {
      throw new Refusal(TRANSACTION_REFUSED, 'The signature is wrong');
    }
    transactionOf(call).proved.add('key');
  };

  routes.post(
    host + TRANSACTION_PATHS.passkeyParams,
    (call) => {
      const { id, nonce } = transactionOf(call);
      // The nonce's text is encoded once more as base64url, the form in which a passkey client
      // returns the challenge; the `passkey` route decodes it before comparing.
      const challenge = Buffer.from(nonce).toString('base64url');
      return { params: { challenge, rpId: 'zorvik.test', userVerification: 'required' }, request_id: id };
    },
    access,
  );
  routes.post(
    host + TRANSACTION_PATHS.passkey,
    (call) => {
      const response = recordField(recordField(call.body, 'params'), 'response');
      const client = bytes(textField(response, 'clientDataJSON'));
      const { type, challenge } = JSON.parse(client.toString());
      if (type !== 'webauthn.get' || bytes(challenge).toString() !== transactionOf(call).nonce) {
        throw new Refusal(TRANSACTION_REFUSED, 'Something else was signed');
      }
      const device = bytes(textField(response, 'authenticatorData'));
      // A passkey signs the authenticator data followed by the SHA-256 hash of the client data.
      // The hash needs the bytes as received, since JSON written anew could differ.
      const signed = Buffer.concat([device, createHash('sha256').update(client).digest()]);
      check(call, signed, textField(response, 'signature'));
      return {};
    },
    access,
  );
  routes.post(
    host + TRANSACTION_PATHS.biometric,
    (call) => {
      // Here the nonce's own bytes are signed, without the wrapping that passkeys add.
      check(call, Buffer.from(transactionOf(call).nonce), textField(call.body, 'signature'));
      return { data: {} };
    },
    access,
  );

  /**
   * Makes every action that moves this account's money ask for these `kinds` of confirmation. `publicKey`, in PEM,
   * checks passkeys and the like.
   */
  exchange.command('confirmations', (body) => {
    const account = exchange.accountFor(body);
    const { kinds = [] } = body;
    if (!Array.isArray(kinds) || !kinds.every((kind): kind is ExtraKind => EXTRA_KINDS.includes(kind))) {
      throw new UnfitField('kinds', `some of ${EXTRA_KINDS.join(', ')}`);
    }
    all.alsoAskFor(account, kinds);
    // An empty text becomes undefined and replaces an earlier key, after which `check` refuses the
    // account's signatures.
    account.publicKey = optionalText(body, 'publicKey') || undefined;
    return {};
  });
};
