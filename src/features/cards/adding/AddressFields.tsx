/*
 * Keeps, checks and draws the billing address that the card forms ask for. The form that calls
 * useAddress owns the state and passes the returned object to AddressFields, which displays it and
 * sends changes back. Mistakes are computed on each render but handed out only after check has
 * been called. On submit, wireHolder turns the same object into the holder's data for the card
 * service.
 */
import { useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { plainKeys } from '@/lib/common/plainKeys';
import type { CardHolder } from '@/lib/trade/cards';
import { FormField } from '@/ui/inputs/FormField';
import type { TextInputProps } from '@/ui/inputs/TextInput';
import { Selector } from '@/ui/selectors/Selector';
import { cardIds } from '../testIds';
import { type AddressTexts, isRight, wrongAddress } from './cardRules';
import { COUNTRIES, statesOf } from './regions';

/**
 * The country is preset, so a form limited to the US needs no choice there. The empty fields make
 * the address incomplete from the start.
 */
const NOTHING: AddressTexts = { country: 'US', state: '', street: '', street2: '', city: '', zip: '' };

const WORDS: TextInputProps = { autoCapitalize: 'words', autoCorrect: false };

/** Fields for the address that the card's bank knows. */
export function useAddress() {
  const [typed, setTyped] = useState(NOTHING);
  /** Whether mistakes show. They don't before the user has finished. */
  const [isChecked, setChecked] = useState(false);
  // isComplete reads the full result, not the masked one: with an empty city before check, the
  // returned wrong is {} while isComplete is already false.
  const wrong = wrongAddress(typed);
  return {
    typed,
    wrong: isChecked ? wrong : {},
    isComplete: isRight(wrong),
    // The updater works on the latest state, so quick changes in a row don't overwrite each other.
    // Going from US with NY to CA empties the state, while picking US again keeps NY.
    change: (field: keyof AddressTexts, text: string) =>
      setTyped((before) => ({
        ...before,
        // Another country has other states.
        ...(field === 'country' && text !== before.country && { state: '' }),
        [field]: text,
      })),
    check: () => setChecked(true),
  };
}
export type Address = ReturnType<typeof useAddress>;

/**
 * Typed text is trimmed here and not during typing, where it would swallow the space between two
 * words. A second address line of mere spaces becomes undefined.
 */
export const wireHolder = (name: string, { typed }: Address): CardHolder => ({
  name,
  city: typed.city.trim(),
  country: typed.country,
  address_line1: typed.street.trim(),
  address_line2: typed.street2.trim() || undefined,
  district: typed.state,
  postal_code: typed.zip.trim(),
});

interface Props {
  address: Address;
  /** The processor only takes cards from the US. */
  isOnlyUS?: boolean;
}

export function AddressFields({ address, isOnlyUS = false }: Props) {
  const $st = useStr();
  const theme = useTheme();
  const { typed, wrong, change } = address;
  const errorOf = (field: keyof AddressTexts) => {
    const problem = wrong[field];
    return problem && $st(problem);
  };
  // A plain function and not a component: a component defined in here would be a new type on each
  // render, so its input would be remounted and lose focus.
  const field = (name: keyof AddressTexts, label: string, maxLength: number, input: TextInputProps = WORDS) => (
    <FormField
      label={label}
      value={typed[name]}
      clean={plainKeys}
      error={errorOf(name)}
      inputProps={{ testID: cardIds.field(name), maxLength, ...input }}
      onTextChanged={(text) => change(name, text)}
    />
  );
  // With isOnlyUS the first entry of COUNTRIES is the sole option, so the US has to stay at the
  // head of that list and match the preset country.
  return (
    <>
      <Selector
        title={$st('card_country')}
        value={typed.country}
        options={isOnlyUS ? COUNTRIES.slice(0, 1) : COUNTRIES}
        errorText={errorOf('country')}
        testID={cardIds.field('country')}
        onChange={(country) => change('country', country)}
      />
      <Selector
        placeholder={$st(typed.country === 'CA' ? 'card_province' : 'card_state')}
        value={typed.state}
        options={statesOf(typed.country)}
        errorText={errorOf('state')}
        borderColor={wrong.state && theme.warning}
        testID={cardIds.field('state')}
        onChange={(state) => change('state', state)}
      />
      {field('street', $st('card_street'), 200)}
      {field('street2', $st('card_street2'), 200)}
      {field('city', $st('card_city'), 200)}
      {field('zip', $st('card_zip'), 16, { autoCapitalize: 'characters', autoCorrect: false })}
    </>
  );
}
