import {
  derivePrivateKey,
  deriveSession,
  deriveVerifier,
  type Ephemeral,
  generateEphemeral,
} from 'secure-remote-password/client';
import { encryptInPieces } from '../common/rsa';
import './nativePowers';

// This module loads with the first sign-in (import()): the start of the app doesn't need it.

export { type Ephemeral, generateEphemeral };

/** Data that the service has sent about a user so far. A missing text counts as empty. */
export interface ProofParameters {
  user_id?: string;
  salt?: string;
  srp_B?: string;
}

/** Proves to the service that the user knows the password, without sending it. */
export function provePassword(password: string, { secret }: Ephemeral, parameters: ProofParameters): string {
  const { user_id = '', salt = '', srp_B = '' } = parameters;
  return deriveSession(secret, srp_B, salt, user_id, derivePrivateKey(salt, user_id, password)).proof;
}

/** Encrypts the data with which the service checks later proofs of a new password. Only the service can read it. */
export function encryptNewPassword(password: string, parameters: ProofParameters, publicKey: string): string {
  const { user_id = '', salt = '' } = parameters;
  const verifier = deriveVerifier(derivePrivateKey(salt, user_id, password));
  return encryptInPieces(publicKey, verifier, 501);
}
