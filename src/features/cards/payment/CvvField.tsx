import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { digitsIn } from '@/lib/common/plainKeys';
import { FormField } from '@/ui/inputs/FormField';
import { cardIds } from '../testIds';

const digits = (text: string): string => digitsIn(text).slice(0, 3);

export const isCvv = (text: string): boolean => /^\d{3}$/.test(text);

/** Field for the three digits on the back of a card. The user types them for each payment, since nobody keeps them. */
export function CvvField({ onChange }: { onChange: (cvv: string) => void }) {
  const $st = useStr();
  const [cvv, setCvv] = useState('');
  return (
    <FormField
      label={$st('card_cvv')}
      hint={$st('card_cvv_hint')}
      value={cvv}
      clean={digits}
      secureTextEntry
      inputProps={{ testID: cardIds.cvv, inputMode: 'numeric', autoComplete: 'off', maxLength: 3 }}
      onTextChanged={(text) => {
        setCvv(text);
        onChange(text);
      }}
    />
  );
}
