/*
 * Runs the card fields with the real kit and a fake `node-fetch`, and checks what is sent and
 * which callbacks hear of it. `open` draws the form and types a valid card; each test then presses
 * a button and reads `heard` and `sent`. Replies are set before the press, since that is what
 * starts the request.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Pressable } from 'react-native';
import { type CardElement, CardFields, type CardFieldsProps } from './cardFields';

// Stands in for the kit's requests. Everything else is the real kit.
const mockFetch = jest.fn();
// Jest lifts this call above the imports. The wrapper reads `mockFetch` only when a request is
// made, by which time it exists.
jest.mock(
  'node-fetch',
  () =>
    (...sent: unknown[]) =>
      mockFetch(...sent),
);

const TOKENS = /api\.sandbox\.checkout\.com\/tokens$/;
const answers = (ok: boolean, body: object) =>
  mockFetch.mockImplementation(async () => ({ ok, json: async () => body }));
/**
 * Counts only calls to the token address, so other requests of the kit don't disturb the tests.
 */
const sent = () => mockFetch.mock.calls.filter(([url]) => TOKENS.test(url));

const heard = { onChecked: jest.fn(), onToken: jest.fn(), onFailure: jest.fn(), onSubmit: jest.fn() };

function open(props: Partial<CardFieldsProps> = {}): void {
  render(
    <CardFields
      publicKey="pk_sandbox"
      testUrl=""
      holder={{
        name: 'Alex Sample',
        billingAddress: { addressLine1: '1 Sandbox Street', city: 'Boston', state: 'MA', zip: '02110', country: 'US' },
      }}
      isReady
      isBusy={false}
      submitLabel="Add card"
      input={(element) => ({ testID: element, placeholder: element, style: {} })}
      frame={(_, field) => field}
      button={(onPress) => <Pressable testID="own" onPress={onPress} />}
      {...heard}
      {...props}
    />,
  );
  // The date is typed as month and year: `1230` is 12/30.
  const texts: Record<CardElement, string> = { 'card-number': '4242424242424242', 'expiry-date': '1230', cvv: '123' };
  for (const [element, text] of Object.entries(texts)) fireEvent.changeText(screen.getByTestId(element), text);
}

beforeEach(() => {
  // Clearing forgets the calls but keeps implementations, so the successful answer is set anew
  // after a test that made requests fail.
  jest.clearAllMocks();
  answers(true, { token: 'tok_1' });
});

it('has a token made by the kit, with the holder and the address', async () => {
  open();
  expect(heard.onChecked.mock.calls).toEqual([
    ['card-number', true],
    ['expiry-date', true],
    ['cvv', true],
  ]);
  // The label belongs to the kit's button, which makes the token; the app's own button is found by
  // `own`.
  fireEvent.press(screen.getByLabelText('Add card'));
  await waitFor(() => expect(heard.onToken).toHaveBeenCalledWith('tok_1'));
  expect(heard.onSubmit).toHaveBeenCalledTimes(1);
  expect(JSON.parse(sent()[0]?.[1].body)).toMatchObject({
    number: '4242424242424242',
    name: 'Alex Sample',
    billing_address: { zip: '02110', country: 'US' },
  });
});

it('sends nothing before all else is filled in', () => {
  open({ isReady: false });
  expect(screen.queryByLabelText('Add card')).toBeNull();
  // The app's own button reports the press but can't start a token request.
  fireEvent.press(screen.getByTestId('own'));
  expect(heard.onSubmit).toHaveBeenCalledTimes(1);
  expect(sent()).toEqual([]);
});

// Without an answer the failure carries no list of codes, so `onFailure` gets an empty one.
it.each<[string, () => unknown, string[]]>([
  ['the processor refuses', () => answers(false, { error_codes: ['cvv_invalid'] }), ['cvv_invalid']],
  ['there is no answer', () => mockFetch.mockRejectedValue(new TypeError('Network request failed')), []],
])('tells when %s', async (_, prepare, codes) => {
  prepare();
  open();
  fireEvent.press(screen.getByLabelText('Add card'));
  await waitFor(() => expect(heard.onFailure).toHaveBeenCalledWith(codes));
  expect(heard.onToken).not.toHaveBeenCalled();
});
