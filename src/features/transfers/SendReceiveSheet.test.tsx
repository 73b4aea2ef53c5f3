/*
 * Drives the sheet for receiving and sending from a page that has a single button. Each case puts
 * an identity state into the account, opens the sheet and presses a row. It then looks at the
 * current route and the texts on screen to see whether the user got through or was told what is
 * missing.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { NEVER } from 'rxjs';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { AccountService } from '@/lib/account/AccountService';
import { UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { PButton } from '@/ui/buttons/PButton';
import { overlayIds } from '@/ui/overlays/testIds';
import { openStack } from '@/ui/testing';
import { transferIds } from './testIds';
import { useSendReceiveSheet } from './useSendReceiveSheet';

function Page() {
  const { showSendReceiveSheet } = useSendReceiveSheet('account');
  return <PButton text="Send and receive" onPress={showSendReceiveSheet} />;
}

const Nothing = () => null;
/**
 * Time is moved in a second act, after the press has been handled. It relies on the fake timers
 * that are set before each test.
 */
const press = (button: Parameters<typeof fireEvent.press>[0]) => {
  act(() => void fireEvent.press(button));
  // By then, sheets have opened or closed, and a toast still shows.
  act(() => jest.advanceTimersByTime(700));
};

/** Opens the sheet for a user of this level, with this state of the identity check, and presses one of its rows. */
function choose(row: 'receive' | 'send', kycLevel: number, level: object = {}) {
  // The given fields win over the defaults. With { result: 'REVIEWING' } the entry becomes level
  // 2, REVIEWING; with only a failReason it keeps NOT_STARTED.
  const kycData = { ...UNKNOWN_KYC, kycLevel, kycInfo: { levelInfo: [{ level: 2, result: 'NOT_STARTED', ...level }] } };
  const kycStatus = kycLevel === 2 ? 'level_2' : 'level_1';
  openStack(
    { FAQPage: Page, Deposit: Nothing, withdraw: Nothing },
    { accountInfo: { userId: 'ann', kycStatus, kycData } as never },
  );
  act(() => navigate('FAQPage'));
  press(screen.getByText('Send and receive'));
  press(screen.getByTestId(transferIds[row]));
}

const opened = () => navigationRef.getCurrentRoute()?.name;

// The request for identity data never answers, so the state that a test has put in isn't
// overwritten.
jest.spyOn(AccountService, 'getKycData').mockReturnValue(NEVER);
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it.each([
  ['receive', 'Deposit'],
  ['send', 'withdraw'],
] as const)('whoever is verified can %s at once, and finds the sheet closed', (row, page) => {
  choose(row, 2);
  expect(opened()).toBe(page);
  expect(screen.queryByTestId(transferIds[row])).toBeNull();
});

it.each([
  ['are not verified', 1, {}, /Verify your identity/],
  ['are being checked', 1, { result: 'REVIEWING' }, /checking your documents/],
  ['gave no social security number', 2, { failReason: ['EMPTYSSN'] }, /social security number/i],
])('others hear what is missing: they %s', (_, kycLevel, level, told) => {
  // All three cases use the send row. The last has level 2 like the verified user above, yet its
  // failReason still holds it back.
  choose('send', kycLevel, level);
  expect(screen.getAllByText(told).length).toBeGreaterThan(0);
  // The route is still the page that opened the sheet, so the press didn't navigate.
  expect(opened()).toBe('FAQPage');
  // A question stands above all pages, also those of the next test.
  const leave = screen.queryByTestId(overlayIds.action(0));
  if (leave) press(leave);
});

it('speaks of receiving alone as free: sending costs a fee', () => {
  choose('send', 1, { result: 'REVIEWING' });
  expect(screen.getByText('Receiving crypto is free.')).toBeTruthy();
});
