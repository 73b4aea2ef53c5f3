/*
 * Runs a card purchase against a fake trading service and checks whether the result page opens.
 * The service answers only when the test says so, which leaves room to end the user's session
 * while the purchase is under way.
 */
import { of, Subject } from 'rxjs';
import { endUserRequests } from '@/core/account/signedInUser';
import { navigate } from '@/core/navigation/navigate';
import { settled } from '@/lib/common/testing';
import type { TradeAPI } from '@/lib/trade/api/TradeAPI';
import { buyWithCard } from './buyWithCard';

jest.mock('@/core/navigation/navigate');
jest.mock('@/platform/cardEncryptor', () => ({}));

it.each([
  [false, 1],
  [true, 0],
])('the result of a purchase opens, unless its user has signed out (%s)', async (hasLeft, pages) => {
  jest.clearAllMocks();
  const registered = new Subject<string>();
  const fiatBuyCrypto = () => registered;
  const getFiatBuyCryptoStatus = () => of({ status: 'success', amount: '0.1' });
  const api = { fiatBuyCrypto, getFiatBuyCryptoStatus } as unknown as TradeAPI;
  const payment = { userId: 'ann', id: 'cd1', amount: '100', since: Date.now(), coin: 'BTC' };
  void buyWithCard(api, 'BTC').onPaid(payment, { paid: '100' });
  await settled();
  // The session ends after the purchase was sent but before its answer, so the answer that follows
  // must not open a page.
  if (hasLeft) endUserRequests();
  registered.next('1');
  await settled();
  expect(navigate).toHaveBeenCalledTimes(pages);
});
