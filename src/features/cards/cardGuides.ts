/*
 * Chooses what the user reads and can do while a card can't pay. guideOf looks at the closed
 * channel first and then at the card's state, and returns undefined for exactly the cards that
 * canPay accepts. The texts come from the caller's translator and the actions from its callbacks,
 * so the caller decides where a button leads.
 */
import type { Translate } from '@/core/i18n/translate';
import { EBankState } from '@/features/funding-accounts';
import type { MessageKey } from '@/locales/en';
import type { Guide } from './CardGuide';
import type { CardAccount } from './cardAccount';

/** Why a card wasn't accepted, by the card service's codes. */
const REASONS: Readonly<Record<string, MessageKey>> = {
  CARD_INVALID: 'card_reason_invalid',
  CARD_EXPIRED: 'card_reason_expired',
  CARD_NOT_SUPPORTED: 'card_reason_not_supported',
  CARD_NETWORK_UNSUPPORTED: 'card_reason_not_supported',
  CARD_TYPE_UNSUPPORTED: 'card_reason_credit',
  CARD_ADDRESS_MISMATCH: 'card_reason_address',
  CARD_ZIP_MISMATCH: 'card_reason_address',
  CARD_CVV_INVALID: 'card_reason_cvv',
  NAME_NOT_MATCH: 'card_reason_name',
  CUSTOMER_NAME_MISMATCH: 'card_reason_name',
  RISK_DENIED: 'card_reason_denied',
};

/**
 * A missing reason and one that REASONS doesn't list give the same general text.
 */
export const refusalText = (reason: string | undefined, $st: Translate): string =>
  $st(REASONS[reason ?? ''] ?? 'card_reason_unknown');

interface Ways {
  /** Opens the check of the card, for which the user sends pictures of it. */
  check: () => void;
  addAnother: () => void;
}

/** Guide that stands in place of the keypad as long as a card can't pay. */
export function guideOf({ card, state, isClosed }: CardAccount, ways: Ways, $st: Translate): Guide | undefined {
  const another = { text: $st('card_guide_another'), onPress: ways.addAnother };
  // Has to come before the states: an approved card in a closed channel would otherwise get no
  // guide. It has no action.
  if (isClosed) return { icon: 'warning', title: $st('card_guide_closed'), lines: [$st('card_guide_closed_text')] };
  if (state === EBankState.Pending) {
    return { icon: 'clock', title: $st('card_guide_pending'), lines: [$st('card_guide_pending_text')] };
  }
  if (state === EBankState.UploadCard) {
    // Just NOT_STARTED and RESUBMISSION lead to UploadCard, so whatever isn't RESUBMISSION here is
    // a first upload.
    const isAgain = card.verify_status === 'RESUBMISSION';
    return {
      icon: isAgain ? 'camera' : 'upload',
      title: $st(isAgain ? 'card_guide_again' : 'card_guide_upload'),
      lines: [$st(isAgain ? 'card_guide_again_text' : 'card_guide_upload_text')],
      action: { text: $st(isAgain ? 'card_guide_again_action' : 'card_guide_upload_action'), onPress: ways.check },
    };
  }
  if (state === EBankState.Approved) return undefined;
  // stateOf gives four states, so Rejected is what remains.
  return {
    icon: 'failure',
    title: $st('card_guide_rejected'),
    lines: [refusalText(card.fail_reason, $st)],
    action: another,
  };
}
