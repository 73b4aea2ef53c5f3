import {
  derivePrivateKey,
  deriveSession,
  deriveVerifier,
  type Ephemeral,
  generateEphemeral,
} from 'secure-remote-password/client';
import { encryptInPieces } from '../common/rsa';
import './nativePowers';

// This module is loaded with the first sign-in (import()): the start of the app doesn't need it.

export { type Ephemeral, generateEphemeral };

/** What the service has said of a user so far; a text that it never sent is empty. */
export interface ProofParameters {
  user_id?: string;
  salt?: string;
  srp_B?: string;
}

/** Shows the service that the user knows the password, without telling it. */
export function provePassword(password: string, { secret }: Ephemeral, parameters: ProofParameters): string {
  const { user_id = '', salt = '', srp_B = '' } = parameters;
  return deriveSession(secret, srp_B, salt, user_id, derivePrivateKey(salt, user_id, password)).proof;
}

/** What the service keeps of a new password to check later proofs, for its eyes only. */
export function encryptNewPassword(password: string, parameters: ProofParameters, publicKey: string): string {
  const { user_id = '', salt = '' } = parameters;
  const verifier = deriveVerifier(derivePrivateKey(salt, user_id, password));
  return encryptInPieces(publicKey, verifier, 501);
}
