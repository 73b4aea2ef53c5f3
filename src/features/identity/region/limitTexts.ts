/*
 * Supplies the texts for telling users that their region isn't served, depending on the step at
 * which they learn it. Each step has a row of message keys, which are translated with the region's
 * name filled in.
 */
import type { Translate } from '@/core/i18n/translate';
import { named } from '@/lib/common/named';
import type { MessageKey } from '@/locales/en';

/** Steps at which a user can learn that the exchange doesn't serve their region. */
export const USRegionLimitType = named('sign_up_ip', 'kyc_level1_ip', 'kyc_level1_not_support', 'kyc_level1_forbidden');
export type USRegionLimitType = keyof typeof USRegionLimitType;

/**
 * The type `Texts` and the loop below both use this list, so a name added here must get a key in
 * every row of `KEYS`.
 */
const NAMES = ['title', 'content', 'checkContent', 'buttonTitle', 'selectTitle'] as const;
type Texts<T> = Record<(typeof NAMES)[number], T>;

const KEYS: Record<USRegionLimitType, Texts<MessageKey>> = {
  sign_up_ip: {
    title: 'sign_up_rejected_us_title',
    content: 'sign_up_rejected_us_content',
    checkContent: 'sign_up_rejected_us_check_content',
    buttonTitle: 'sign_up_go_to_us_button',
    selectTitle: 'dw_attention_next',
  },
  kyc_level1_ip: {
    title: 'serve_us_state_kyc1_IP_title',
    content: 'serve_us_state_kyc1_IP_content',
    checkContent: 'serve_us_state_kyc1_IP_check_title',
    buttonTitle: 'sign_up_go_to_us_button',
    selectTitle: 'dw_attention_next',
  },
  kyc_level1_not_support: {
    title: 'serve_us_state_kyc1_IP_title',
    content: 'serve_us_state_kyc1_not_support_content',
    checkContent: 'serve_us_state_kyc1_IP_check_title',
    buttonTitle: 'sign_up_go_to_us_button',
    selectTitle: 'serve_us_state_kyc_failed_guide_level2',
  },
  kyc_level1_forbidden: {
    title: 'serve_us_state_kyc2_not_support_title',
    content: 'serve_us_state_kyc_failed_content',
    checkContent: 'serve_us_state_kyc1_forbidden_check_title',
    buttonTitle: 'serve_us_state_kyc1_forbidden_button_title',
    selectTitle: 'serve_us_state_kyc_failed_guide_level2',
  },
};

/**
 * For 'sign_up_ip', `title` becomes the translation of 'sign_up_rejected_us_title'. Each call
 * returns a new object, so it shouldn't serve as a dependency of an effect.
 */
export function useLimitDataConfig($st: Translate, limitType: USRegionLimitType, region: string): Texts<string> {
  const keys = KEYS[limitType];
  // `Object.fromEntries` loses the names from the type. The cast restores them, and holds because
  // the loop covers all of `NAMES`.
  return Object.fromEntries(NAMES.map((name) => [name, $st(keys[name], { region })])) as Texts<string>;
}
