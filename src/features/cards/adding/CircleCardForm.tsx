/*
 * Collects a debit card in two steps and sends it encrypted. The card's texts and the address both
 * live in the outer component, so turning between the steps loses nothing. Step 1 lets the user go
 * on only when the card's fields are right; step 2 checks the address and then seals and submits.
 * Sealing requests a key, encrypts number and CVV with it and builds the request around the
 * result.
 */
import { useState } from 'react';
import { firstValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import { digestOf } from '@/lib/common/digest';
import { now } from '@/lib/common/serverTime';
import { type NewCard, requestCardKey } from '@/lib/trade/cards';
import { useCardEncryptor } from '@/platform/cardEncryptor';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { PButton } from '@/ui/buttons/PButton';
import { FormField } from '@/ui/inputs/FormField';
import type { TextInputProps } from '@/ui/inputs/TextInput';
import { toastError } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';
import { sealFor } from '../seal';
import { cardIds } from '../testIds';
import { AddressFields, useAddress, wireHolder } from './AddressFields';
import { type CardTexts, isRight, readExpiry, writeCvv, writeExpiry, writeNumber, wrongCard } from './cardRules';
import { FormIntro } from './FormIntro';

const NOTHING: CardTexts = { name: '', number: '', expiry: '', cvv: '' };

/**
 * Each writer turns what the input now holds into what is stored and shown; only writeExpiry uses
 * the text before. '4242424' is stored as '4242 424', so the number carries spaces until seal
 * removes them.
 */
const WRITE: Record<keyof CardTexts, (text: string, before: string) => string> = {
  name: (text) => text,
  number: writeNumber,
  expiry: writeExpiry,
  cvv: writeCvv,
};

const NUMBER: TextInputProps = { inputMode: 'numeric', autoCorrect: false };

/**
 * Form for a card of the first processor: first its data, then its address. Number and CVV leave the phone encrypted.
 */
export function CircleCardForm({ onSubmit }: { onSubmit: (card: NewCard) => Promise<void> }) {
  const $st = useStr();
  const { encrypt, view } = useCardEncryptor();
  const [isBusy, run] = useOneAttempt();
  // Undefined until the user turns to a step, so the first heading doesn't count as new, while
  // step 1 after Back does.
  const [turnedTo, setStep] = useState<1 | 2>();
  const step = turnedTo ?? 1;
  const [typed, setTyped] = useState(NOTHING);
  const [isChecked, setChecked] = useState(false);
  const address = useAddress();
  const wrong = wrongCard(typed, now());

  // The key's id and the data encrypted with that key travel together, so both have to come from
  // the same request. The digest is taken of the number without spaces, which makes it independent
  // of the grouping. An expiry of '12/29' goes out as month 12 and year 2029.
  const seal = async (): Promise<NewCard> => {
    const number = typed.number.replace(/ /g, '');
    const { month = 0, year = 0 } = readExpiry(typed.expiry, now()) ?? {};
    const key = await firstValueFrom(requestCardKey('CIRCLE'));
    return {
      card_info: {
        public_key_id: key.key_id,
        encrypted_data: await sealFor(key, { number, cvv: typed.cvv }, encrypt),
        exp_year: year,
        exp_month: month,
        card_number: digestOf(number),
      },
      user_info: wireHolder(typed.name.trim().toUpperCase(), address),
      channel: 'CIRCLE',
      enhance_verification: true,
    };
  };
  // The one way to step 2, so seal can count on card fields that passed here. After Back, the user
  // has to pass again.
  const next = () => {
    setChecked(true);
    if (isRight(wrong)) setStep(2);
  };
  const submit = () => {
    address.check();
    if (!address.isComplete) return;
    void ReportManager.report('click_uscard_submitcard', {}, [DATA_REPORT_CHANNEL.enumMixpanel]);
    run(async () => {
      // Sealing and saving share one try, so a failed key request, encryption or save ends in a
      // toast, with the typed texts still in place.
      try {
        await onSubmit(await seal());
      } catch (failure) {
        toastError(failure);
      }
    });
  };
  // The writer gets the stored text from the updater, which the expiry needs to tell typing from
  // deleting: '12' after '1' becomes '12/', but '12' after '12/' becomes '1'.
  const field = (name: keyof CardTexts, label: string, input: TextInputProps) => {
    const problem = isChecked ? wrong[name] : undefined;
    return (
      <FormField
        label={label}
        value={typed[name]}
        error={problem && $st(problem)}
        secureTextEntry={name === 'cvv'}
        inputProps={{ testID: cardIds.field(name), ...input }}
        onTextChanged={(text) => setTyped((before) => ({ ...before, [name]: WRITE[name](text, before[name]) }))}
      />
    );
  };
  const text = $st(step === 1 ? 'card_form_card' : 'card_form_address');
  // The key mounts a new heading for each step instead of updating the old one, so useReadFirst
  // starts afresh.
  const intro = <FormIntro key={step} step={step} text={text} isNew={turnedTo !== undefined} />;
  if (step === 1) {
    return (
      <>
        {intro}
        {field('name', $st('card_name'), { autoCapitalize: 'words', autoCorrect: false, autoComplete: 'cc-name' })}
        {field('number', $st('card_number'), { ...NUMBER, autoComplete: 'cc-number' })}
        {field('expiry', $st('card_expiry'), { ...NUMBER, autoComplete: 'cc-exp' })}
        {field('cvv', $st('card_cvv'), { ...NUMBER, autoComplete: 'cc-csc' })}
        <PButton block type="primary" text={$st('card_form_next')} testID={cardIds.submit} onPress={next} />
      </>
    );
  }
  // Back is disabled while busy: the encryptor's view is drawn in this step alone, and turning
  // back would unmount it while encrypt may still be running.
  return (
    <>
      {intro}
      <AddressFields address={address} />
      <ButtonRow
        buttons={[
          { text: $st('card_form_back'), testID: cardIds.back, disabled: isBusy, onPress: () => setStep(1) },
          { text: $st('card_form_submit'), testID: cardIds.submit, loading: isBusy, onPress: submit },
        ]}
      />
      {view}
    </>
  );
}
