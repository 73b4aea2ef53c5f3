/*
 * Runs the deposit and withdraw sheets from a small page with three buttons, against a test server
 * that answers with channel states. The tests share the server and the `isDown` flag, and their
 * order matters: the first one needs the server to fail, then turns the flag off for good, and the
 * later ones rely on an answer. Navigation is mocked, so a way counts as opened when navigate is
 * called.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { navigate } from '@/core/navigation/navigate';
import { IdentityService } from '@/lib/account/IdentityService';
import { UNKNOWN_KYC } from '@/lib/account/kycVocabulary';
import { TestServer } from '@/lib/common/testing';
import { PButton } from '@/ui/buttons/PButton';
import { listIds } from '@/ui/lists/testIds';
import { overlayIds } from '@/ui/overlays/testIds';
import { openPage } from '@/ui/testing';
import { fundingIds } from './testIds';
import { useDepositWithdrawSheet } from './useDepositWithdrawSheet';

// Everything else in the module stays real; only navigate is replaced, so the target can be
// checked without leaving the page.
jest.mock('@/core/navigation/navigate', () => ({
  ...jest.requireActual('@/core/navigation/navigate'),
  navigate: jest.fn(),
}));

jest.mock('@/core/market/loadMarketData', () => ({ loadMarketData: async () => {} }));

/**
 * "Both" wraps its call, so nothing that PButton may pass to onPress can land in defaultWithdraw
 * and choose the starting side.
 */
function Page() {
  const { showDepositSheet, showWithdrawSheet, showDepositWithdrawSheet } = useDepositWithdrawSheet();
  return (
    <>
      <PButton text="Pay in" onPress={showDepositSheet} />
      <PButton text="Pay out" onPress={showWithdrawSheet} />
      <PButton text="Both" onPress={() => showDepositWithdrawSheet()} />
    </>
  );
}

/**
 * The level is set in two places that have to agree: openAs(1) gives kycStatus 'level_1' and
 * kycLevel 1. The other identity fields keep their unknown values.
 */
const openAs = (kycLevel: 1 | 2) =>
  openPage(
    Page,
    {},
    { accountInfo: { userId: 'ann', kycStatus: `level_${kycLevel}`, kycData: { ...UNKNOWN_KYC, kycLevel } } },
  );
/**
 * Waits for the text to appear before it presses, since the sheet and its rows come in
 * asynchronously. The async act lets the work that the press started settle.
 */
const press = async (text: string) => {
  const target = await screen.findByText(text);
  await act(async () => fireEvent.press(target));
};

/** Leaves a question by its first button. */
const leave = async () => {
  const out = await screen.findByTestId(overlayIds.action(0));
  await act(async () => fireEvent.press(out));
};

/**
 * FBO differs by direction on purpose: the same "Wire transfer" row can be pressed for a deposit
 * and is off for a withdrawal.
 */
const states = { 'STRIPE-ACH': { deposit: 'OPEN' }, FBO: { deposit: 'OPEN', withdraw: 'MAINTAIN' } };
let isDown = true;
// Without this, calls from an earlier test would break the checks that navigate was not called.
beforeEach(() => jest.mocked(navigate).mockClear());
beforeAll(() => {
  // The app keeps the state of the channels for ten minutes. With fake timers, the tests don't have to wait that long.
  jest.useFakeTimers({ advanceTimers: true });
  new TestServer(() => (isDown ? 'lost' : { body: { code: 0, data: states } }));
});

it('says that it could not load, and loads when asked again', async () => {
  openAs(2);
  await press('Pay in');
  const retry = await screen.findByTestId(listIds.retry);
  // The bank row is shown even without any channel state, so its absence proves that no list was
  // drawn, not that the bank is closed.
  expect(screen.queryByTestId(fundingIds.way('bank'))).toBeNull();
  isDown = false;
  await act(async () => fireEvent.press(retry));
  await press('Wire transfer');
  expect(navigate).toHaveBeenLastCalledWith('DepositUSDPage');
});

it('leads people to the verification before any way opens', async () => {
  openAs(1);
  await press('Pay in');
  await press('Wire transfer');
  expect(screen.getByText('Verify your identity')).toBeTruthy();
  expect(navigate).not.toHaveBeenCalled();
  await leave();
});

it('asks about the origin of money before it shows withdrawals', async () => {
  const ask = jest.spyOn(IdentityService, 'getQuestionnaireStatus').mockReturnValue(of('required'));
  openAs(2);
  await press('Pay out');
  await leave();
  // Opens on the deposit side, which asks nothing. The question comes up when the user switches to
  // "Withdraw".
  await press('Both');
  await press('Withdraw');
  expect(await screen.findByText('A few questions first')).toBeTruthy();
  expect(screen.queryByTestId(fundingIds.history)).toBeNull();
  ask.mockReturnValue(of('complete'));
  await leave();
  await press('Pay out');
  await press('Wire transfer');
  // The press on the row above did nothing, because a way under maintenance is disabled; hence no
  // navigation.
  expect(screen.getByText('Under maintenance')).toBeTruthy();
  expect(navigate).not.toHaveBeenCalled();
});
