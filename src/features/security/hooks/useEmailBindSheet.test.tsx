/*
 * Opens the sheet from a small page and checks that the text shown fits the purpose.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { PButton } from '@/ui/buttons/PButton';
import { openPage } from '@/ui/testing';
import { useEmailBindSheet } from './useEmailBindSheet';

/**
 * Taken from the hook's own parameter, so a purpose it doesn't know fails the type check.
 */
type Purpose = Parameters<typeof useEmailBindSheet>[0];

function Page({ purpose }: { purpose: Purpose }) {
  const ask = useEmailBindSheet(purpose);
  // Wrapped so that the press event isn't passed on as onCancel.
  return <PButton testID="ask" text="Go on" onPress={() => ask()} />;
}

test.each<[string, Purpose, RegExp]>([
  ['to trade', undefined, /trade/],
  ['for a tax report', 'taxReport', /tax report/],
  ['for a payment from a bank', 'bankPayment', /code/],
])('people are told why they need an email %s', async (_, purpose, reason) => {
  openPage(() => <Page purpose={purpose} />);
  fireEvent.press(screen.getByTestId('ask'));
  expect(await screen.findByText(reason)).toBeTruthy();
});
