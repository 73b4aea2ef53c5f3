/*
 * Collects a debit card whose number, expiry and CVV are typed into the vendor kit's fields, so
 * this code learns whether each is right but not what it holds. Name and address are ordinary
 * fields with their state here. A press runs submit, which makes mistakes visible and, if all is
 * complete, raises a flag. The kit's answer then comes as a token, which send passes on with the
 * holder's data, or as codes, which refuse turns into messages at the fields. The public key is
 * fetched before the form is mounted.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { sandboxOrigin, USE_BETA } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useAnswer } from '@/lib/common/streamHooks';
import { type NewCard, requestCardKey } from '@/lib/trade/cards';
import { TEST_CARD_PATH } from '@/lib/trade/wireCards';
import type { MessageKey } from '@/locales/en';
import { type CardElement, CardFields, HAS_CARD_FIELDS } from '@/platform/cardFields';
import { PButton } from '@/ui/buttons/PButton';
import { FieldNote } from '@/ui/inputs/FieldNote';
import { FormField } from '@/ui/inputs/FormField';
import { noOutline } from '@/ui/layout/noOutline';
import { ListNotice } from '@/ui/lists/ListNotice';
import { Loaded } from '@/ui/loading/Loaded';
import { toast } from '@/ui/overlays/toast';
import { cardIds } from '../testIds';
import { AddressFields, useAddress, wireHolder } from './AddressFields';
import { wrongName } from './cardRules';
import { FormIntro } from './FormIntro';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    input: {
      ...noOutline,
      height: 47,
      paddingHorizontal: 15,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: theme.secondarySub,
      fontFamily: 'Roboto',
      fontSize: 14,
      color: theme.accent,
    },
    wrong: { borderColor: theme.warning },
  });

/**
 * 'wrong' is for a field that the kit reports as not right, 'missing' for one that hasn't been
 * found right by the time of a press. The label serves as the placeholder.
 */
const ELEMENTS: Readonly<Record<CardElement, { label: MessageKey; wrong: MessageKey; missing: MessageKey }>> = {
  'card-number': { label: 'card_number', wrong: 'card_wrong_network', missing: 'card_wrong_number' },
  'expiry-date': { label: 'card_expiry', wrong: 'card_wrong_expired', missing: 'card_wrong_date' },
  cvv: { label: 'card_cvv', wrong: 'card_wrong_cvv', missing: 'card_wrong_cvv' },
};
const ELEMENT_NAMES = Object.keys(ELEMENTS) as CardElement[];

type Wrong = Partial<Record<CardElement, MessageKey>>;

/** Texts for what the processor says is wrong with a card. If several are about one field, the last one wins. */
const REFUSALS: readonly [code: string, element: CardElement, text: MessageKey][] = [
  ['card_number_invalid', 'card-number', 'card_wrong_network'],
  ['card_expired', 'expiry-date', 'card_wrong_expired'],
  ['card_expiry_year_invalid', 'expiry-date', 'card_wrong_date'],
  ['cvv_invalid', 'cvv', 'card_wrong_cvv'],
];

interface Props {
  onSubmit: (card: NewCard) => Promise<void>;
}

function Form({ publicKey, onSubmit }: Props & { publicKey: string }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const address = useAddress();
  const [name, setName] = useState('');
  const [isChecked, setChecked] = useState(false);
  const [wrong, setWrong] = useState<Wrong>({});
  /**
   * Fields that the vendor's kit has found to be right. The kit reports a mistake only in a field that was right
   * before.
   */
  const [right, setRight] = useState<readonly CardElement[]>([]);
  const [isBusy, setBusy] = useState(false);
  /** Whether a press waits for its token. Each press adds one card, however often the kit answers. */
  const isAwaited = useRef(false);
  const nameProblem = wrongName(name);
  // The length can stand for completeness because onChecked keeps each element in the list at most
  // once. With number and CVV right it is 2 of 3, so the form isn't ready.
  const isReady = address.isComplete && !nameProblem && right.length === ELEMENT_NAMES.length;
  const { typed } = address;
  // A reported mistake wins over a missing one. An untouched number shows nothing at first and
  // card_wrong_number after a press; once the kit reports it, card_wrong_network shows instead.
  const problemOf = (element: CardElement) =>
    wrong[element] ?? (isChecked && !right.includes(element) ? ELEMENTS[element].missing : undefined);

  const submit = () => {
    setChecked(true);
    address.check();
    if (isReady) {
      // A ref and not state, because send has to see the change at once, even when it is a closure
      // from an earlier render.
      isAwaited.current = true;
      setBusy(true);
    } else toast($st('card_wrong_form'));
  };
  const send = async (token: string) => {
    if (!isAwaited.current) return;
    // Lowered before the await, so a second token that arrives while the first is being saved is
    // dropped.
    isAwaited.current = false;
    try {
      // The kit makes a token even if other fields aren't filled in.
      // The card service wants three letters for this processor's cards, and two for the other's.
      const user_info = { ...wireHolder(name.trim(), address), country: 'USA' };
      // The fixed country above fits only as long as this form's address fields offer nothing but
      // the US.
      if (isReady) await onSubmit({ channel: 'CHECKOUT', token, user_info });
    } finally {
      // Runs after a rejected save too, and after a token dropped for an incomplete form, so the
      // button doesn't stay loading.
      setBusy(false);
    }
  };
  // The table's order decides, not that of the codes: card_expired together with
  // card_expiry_year_invalid leaves card_wrong_date at the expiry. The new map replaces the old
  // one, so messages from an earlier answer go. Unknown codes lead to a toast only if no known one
  // came with them, and an empty list is told as no answer.
  const refuse = (codes: readonly string[]) => {
    setBusy(false);
    const told = REFUSALS.filter(([code]) => codes.includes(code));
    setWrong(Object.fromEntries(told.map(([, element, text]) => [element, text])));
    if (told.length === 0) toast($st(codes.length > 0 ? 'card_wrong_form' : 'card_no_answer'));
  };
  return (
    <>
      <FormIntro text={$st('card_form_whole')} />
      <FormField
        label={$st('card_name')}
        value={name}
        error={isChecked && nameProblem ? $st(nameProblem) : undefined}
        inputProps={{ testID: cardIds.field('name'), autoCapitalize: 'words', autoCorrect: false }}
        onTextChanged={setName}
      />
      <AddressFields isOnlyUS address={address} />
      <CardFields
        publicKey={publicKey}
        testUrl={USE_BETA ? sandboxOrigin() + TEST_CARD_PATH : ''}
        holder={{
          name: name.trim(),
          billingAddress: {
            addressLine1: typed.street.trim(),
            city: typed.city.trim(),
            state: typed.state,
            zip: typed.zip.trim(),
            country: typed.country,
          },
        }}
        isReady={isReady}
        isBusy={isBusy}
        submitLabel={$st('card_form_submit')}
        input={(element) => ({
          placeholder: $st(ELEMENTS[element].label),
          placeholderTextColor: theme.accentSub,
          testID: cardIds.field(element),
          style: [styles.input, problemOf(element) && styles.wrong],
        })}
        frame={(element, field) => {
          // The border in input and the note here both ask problemOf, so they agree on whether a
          // field has a mistake.
          const problem = problemOf(element);
          return (
            <View key={element}>
              {field}
              <FieldNote error={problem && $st(problem)} />
            </View>
          );
        }}
        button={(onPress) => (
          <PButton
            block
            type="primary"
            text={$st('card_form_submit')}
            loading={isBusy}
            testID={cardIds.submit}
            onPress={onPress}
          />
        )}
        onSubmit={submit}
        onChecked={(element, isRight) => {
          // The element is taken out before it is added, so 'cvv' reported right twice still
          // counts once. A field that is no longer right just drops out, which makes the form
          // incomplete again.
          setRight((before) => [...before.filter((each) => each !== element), ...(isRight ? [element] : [])]);
          // The new report replaces a refusal shown at this field and leaves the messages of the
          // others.
          setWrong((before) => ({ ...before, [element]: isRight ? undefined : ELEMENTS[element].wrong }));
        }}
        onToken={send}
        onFailure={refuse}
      />
    </>
  );
}

/**
 * Form for a card of the second processor. Number, expiry and CVV go from the processor's own fields straight to the
 * processor.
 */
export function CheckoutCardForm({ onSubmit }: Props) {
  const $st = useStr();
  const key = useAnswer('card key', () => requestCardKey('CHECKOUT'));
  if (!HAS_CARD_FIELDS) return <ListNotice text={$st('card_only_on_phones')} />;
  // The form is created within this callback, so it has its public key from the first render on.
  return <Loaded of={key}>{({ public_key }) => <Form publicKey={public_key} onSubmit={onSubmit} />}</Loaded>;
}
