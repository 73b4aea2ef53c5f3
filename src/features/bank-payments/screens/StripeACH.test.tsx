/*
 * Tests that no order is sent where `canPayFromBank` is false, by both ways into a payment. The
 * deposit page shows the reason in its note and disables its button, while `Buyer` calls `pay`
 * directly and so reaches the guard inside the hook, which answers with a toast.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { TestServer } from '@/lib/common/testing';
import { PButton } from '@/ui/buttons/PButton';
import { overlayIds } from '@/ui/overlays/testIds';
import { openPage } from '@/ui/testing';
import { bankPaymentIds } from '../testIds';
import { useStripeDepositProcess } from '../useStripeDepositProcess';
import StripeACH from './StripeACH';

jest.mock('@/platform/bankPayment', () => ({ canPayFromBank: false }));

const signedIn = { accountInfo: { userId: 'ann' } };

/** Pays as the form for purchases does. */
function Buyer() {
  const { pay } = useStripeDepositProcess(
    () => {},
    () => {},
  );
  return <PButton text="Pay" onPress={() => pay({ kind: 'BUYCRYPTO', amount: '25' })} />;
}

it('where the vendor has no kit, nobody orders a payment that they can’t make', async () => {
  const server = new TestServer(() => 'lost');
  // Counts posts only, since opening a page may read data without ordering anything.
  const orders = () => server.requests.filter(({ method }) => method === 'post');
  openPage(StripeACH, {}, signedIn);
  expect(screen.getByText(/in the app on your phone/)).toBeTruthy();
  await act(async () => fireEvent.press(screen.getByTestId(bankPaymentIds.deposit)));
  screen.unmount();

  // This button is never disabled, so the press depends on the hook's own guard.
  openPage(Buyer, {}, signedIn);
  await act(async () => fireEvent.press(screen.getByText('Pay')));
  expect(screen.getByTestId(overlayIds.toast)).toHaveTextContent(/in the app on your phone/);
  expect(orders()).toEqual([]);
});
