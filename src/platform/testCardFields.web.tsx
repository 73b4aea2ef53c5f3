/*
 * Draws three card fields over one shared state and trades their texts for a token. Each edit is
 * first brought into its written form, then checked against a pattern. Submitting hands the parent
 * either the token or a list of error codes.
 */
import { useState } from 'react';
import { TextInput } from 'react-native';
import type { CardElement, CardFieldsProps } from './cardFields';

const digits = (text: string): string => text.replace(/\D/g, '');

/**
 * The lookaheads add a separator only once another digit follows: 12345 becomes "1234 5", but 1234
 * stays as it is, so deleting never gets stuck on a space or slash.
 */
const WRITTEN: Readonly<Record<CardElement, (text: string) => string>> = {
  'card-number': (text) =>
    digits(text)
      .slice(0, 16)
      .replace(/(\d{4})(?=\d)/g, '$1 '),
  'expiry-date': (text) =>
    digits(text)
      .slice(0, 4)
      .replace(/^(\d\d)(?=\d)/, '$1/'),
  cvv: (text) => digits(text).slice(0, 3),
};
const RIGHT: Readonly<Record<CardElement, RegExp>> = {
  'card-number': /^[45]\d{3}( \d{4}){3}$/,
  'expiry-date': /^(0[1-9]|1[0-2])\/\d\d$/,
  cvv: /^\d{3}$/,
};

type Typed = Record<CardElement, string>;

async function requestToken(url: string, publicKey: string, typed: Typed): Promise<{ token: string } | string[]> {
  // "12/27" gives month 12 and year 2027. Without a slash the year is undefined, and JSON leaves
  // it out.
  const [expiry_month, year] = typed['expiry-date'].split('/');
  const body = {
    key: publicKey,
    number: digits(typed['card-number']),
    expiry_month,
    expiry_year: year && `20${year}`,
    cvv: typed.cvv,
  };
  try {
    const answer = await fetch(url, { method: 'POST', body: JSON.stringify(body) });
    const { data } = await answer.json();
    return data.token ? { token: data.token } : data.error_codes;
  } catch {
    // A failed request or an unreadable answer counts as a failure without codes.
    return [];
  }
}

/**
 * Stands in for the card processor's kit in the test build: plain fields, for which the sandbox exchange makes the
 * tokens.
 */
export default function TestCardFields({ input, frame, ...props }: CardFieldsProps) {
  const [typed, setTyped] = useState<Typed>({ 'card-number': '', 'expiry-date': '', cvv: '' });
  const field = (element: CardElement) =>
    frame(
      element,
      <TextInput
        {...input(element)}
        inputMode="numeric"
        secureTextEntry={element === 'cvv'}
        autoComplete="off"
        value={typed[element]}
        onChangeText={(text) => {
          const written = WRITTEN[element](text);
          setTyped((before) => ({ ...before, [element]: written }));
          const isRight = RIGHT[element].test(written);
          // `typed` still holds the text before this edit, so the parent hears only of changes.
          if (isRight !== RIGHT[element].test(typed[element])) props.onChecked(element, isRight);
        }}
      />,
    );
  const submit = async () => {
    props.onSubmit();
    if (!props.isReady || props.isBusy) return;
    const made = await requestToken(props.testUrl, props.publicKey, typed);
    if ('token' in made) props.onToken(made.token);
    else props.onFailure(made);
  };
  return (
    <>
      {field('card-number')}
      {field('expiry-date')}
      {field('cvv')}
      {props.button(submit)}
    </>
  );
}
