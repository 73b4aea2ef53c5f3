/** Companies that process payments of cards. */
export const CARD_PROCESSORS = ['CIRCLE', 'CHECKOUT'] as const;
export type CardProcessor = (typeof CARD_PROCESSORS)[number];

/** States of a card. "REAUTHENTICATION" means that the card must be linked again. */
export const CARD_STATES = ['PENDING', 'VERIFY_REQUIRED', 'SUCCESS', 'FAILD', 'REAUTHENTICATION'] as const;
export type CardState = (typeof CARD_STATES)[number];

/** States of the identity vendor's check of a card. */
export const CARD_CHECKS = ['NOT_STARTED', 'PENDING', 'RESUBMISSION', 'VERIFIED', 'REJECTED'] as const;
export type CardCheck = (typeof CARD_CHECKS)[number];

/** Steps that a payment by card can wait for. */
export const CARD_STEPS = ['cvv_required', 'three_d_secure_required'] as const;
export type CardStep = (typeof CARD_STEPS)[number];

export interface WireCard {
  id: string;
  status: CardState;
  verify_status: CardCheck;
  channel: CardProcessor;
  fail_reason?: string;
  card_info: { last4: string; network: string; funding_type: string };
}

/**
 * Path at which the sandbox exchange makes card tokens. The test build's stand-in for the second processor's card
 * fields asks there.
 */
export const TEST_CARD_PATH = '/card-vendor/tokens';
/** Refusals of the second processor, for cards that get no token. */
const TOKEN_ERRORS = [
  'request_body_malformed',
  'card_number_invalid',
  'card_expired',
  'card_expiry_year_invalid',
  'cvv_invalid',
] as const;
export type TokenError = (typeof TOKEN_ERRORS)[number];
