import { act, screen } from '@testing-library/react-native';
import { of } from 'rxjs';
import { BalanceProvider } from '@/lib/balances/BalanceProvider';
import { readHoldings } from '@/lib/balances/holdings';
import { openPage } from '@/ui/testing';
import { PlaceList } from './PlaceList';

test('each group of the account for contracts has a card of its own, with its own name', async () => {
  const group = (title: string) => ({ title, total_in_usdt: '5', balances: [{ coin: 'USDT', assets: '5' }] });
  const detail = [group('USDT contracts'), group('Coin contracts')];
  const holdings = readHoldings({ trader_account: { detail }, total_in_usdt: '10' });
  jest.spyOn(BalanceProvider.instance, 'getHoldingsObservable').mockReturnValue(of(holdings));
  // React complains about cards with the same key.
  const complaints = jest.spyOn(console, 'error');
  openPage(PlaceList, {}, { accountInfo: { userId: 'ann', apiKey: { key_id: 'ann', alias: '' } } });
  await act(async () => {});
  for (const { title } of detail) screen.getByText(title);
  expect(complaints).not.toHaveBeenCalled();
});
