/*
 * Hands out the tokens for spot, swap and trader calls to a user who is signed in. The caller
 * sends a secret of its own in encrypted form; readSecret opens and checks it, and each token's
 * API secret goes back encrypted with it, so that only the token's text and expiry travel in the
 * open.
 */
import { createCipheriv } from 'node:crypto';
import { servicePath } from '../../src/lib/common/wireHosts';
import { textField } from '../fields';
import { decrypt } from '../keys';
import { Refusal, type Service } from '../service';
import type { Token } from '../signIns';

const PATH = servicePath('manageApiHost');
const SECRET_LENGTH = 32;

export const manageApi: Service = (routes, { signIns }) => {
  routes.post(
    `${PATH}/trade_token/`,
    ({ body, signIn }) => {
      const secret = readSecret(textField(body, 'secret'));
      const hand = (token: Token) => ({
        token: token.text,
        api_secret: encryptSecret(token.secret, secret),
        expire_at: token.expiresAt,
      });
      return {
        spot: hand(signIns.issue('spot', signIn)),
        swap: hand(signIns.issue('swap', signIn)),
        trader: hand(signIns.issue('trader', signIn)),
      };
    },
    { tokens: 'access' },
  );

  routes.post(`${PATH}/api_key/`, ({ account }) => ({ exchange: 'zorvik.v2', key_id: account.keyId }), {
    tokens: 'access',
  });
};

function readSecret(encrypted: string): string {
  let secret = '';
  try {
    secret = decrypt('trading', encrypted);
  } catch {
    // The secret stays empty, and is refused below.
  }
  // Counted in bytes, not characters, because AES-256 needs a key of exactly 32 bytes.
  if (Buffer.byteLength(secret) !== SECRET_LENGTH) throw new Refusal(-1, 'The secret is not encrypted as agreed');
  return secret;
}

function encryptSecret(text: string, secret: string): string {
  const cipher = createCipheriv('aes-256-cbc', secret, secret.slice(0, 16));
  // The cipher carries unfinished base64 groups over from update to final, so the two pieces join
  // into one valid text.
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64');
}
