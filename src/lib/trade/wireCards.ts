/** Who processes a card's payments. */
export const CARD_PROCESSORS = ['CIRCLE', 'CHECKOUT'] as const;
export type CardProcessor = (typeof CARD_PROCESSORS)[number];

/** The last one stands for a card that has to be linked anew. */
export const CARD_STATES = ['PENDING', 'VERIFY_REQUIRED', 'SUCCESS', 'FAILD', 'REAUTHENTICATION'] as const;
export type CardState = (typeof CARD_STATES)[number];

/** How far the identity vendor's check of a card is. */
export const CARD_CHECKS = ['NOT_STARTED', 'PENDING', 'RESUBMISSION', 'VERIFIED', 'REJECTED'] as const;
export type CardCheck = (typeof CARD_CHECKS)[number];

/** What a payment waits for after it was ordered. */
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

/** The test build's stand-in for the second processor's fields has its tokens made here, by the sandbox exchange. */
export const TEST_CARD_PATH = '/card-vendor/tokens';
/** What that processor says of a card that it makes no token for. */
const TOKEN_ERRORS = [
  'request_body_malformed',
  'card_number_invalid',
  'card_expired',
  'card_expiry_year_invalid',
  'cvv_invalid',
] as const;
export type TokenError = (typeof TOKEN_ERRORS)[number];
