/*
 * Offers an identity card or a passport as a list of options, while the parent holds the chosen
 * value.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { KycDocType } from '@/lib/account/kycVocabulary';
import type { MessageKey } from '@/locales/en';
import { ChoiceList } from '@/ui/choices/ChoiceList';
import { identityIds } from '../testIds';

const { ID_CARD, PASSPORT } = KycDocType;
/**
 * The order here is the order on screen. The second item is a message key, translated when the
 * list is drawn.
 */
const KINDS: readonly [KycDocType, MessageKey][] = [
  [ID_CARD, 'kyc_doc_type_id'],
  [PASSPORT, 'kyc_doc_type_pass'],
];

interface Props {
  /**
   * Undefined marks no option.
   */
  value?: KycDocType;
  onChange: (kind: KycDocType) => void;
}

/** Lets the user choose the kind of document that they will show. */
export function DocumentChoice({ value, onChange }: Props) {
  const $st = useStr();
  const options = KINDS.map(([key, name]) => ({ key, text: $st(name), testID: identityIds.document(key) }));
  return <ChoiceList options={options} isChosen={(kind) => kind === value} onPress={onChange} />;
}
