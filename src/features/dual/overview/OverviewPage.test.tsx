/*
 * Opens the whole overview page with replaced service calls and pulls it down once. The total of
 * the curve card shows whether the profit line was read a second time, since the wallet's answer
 * stays the same.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { of } from 'rxjs';
import { DCMV2 } from '@/lib/earn/dualCalls';
import type { WireDualProfitLine } from '@/lib/earn/wireDual';
import { openPage } from '@/ui/testing';
import { dualOverviewIds } from '../testIds';
import OverviewPage from './OverviewPage';

test('pulling the page down reads the profit curve again, in which a day without an amount counts as 0', async () => {
  // Without an entry in `all_profit_list` the page wouldn't show the curve card; this one also
  // makes BTC its first choice.
  const earned = { coin: 'BTC', amount: '0.3' };
  jest.spyOn(DCMV2, 'queryWallet').mockReturnValue(of({ balance: [], day_profit_list: [], all_profit_list: [earned] }));
  const days = (...amounts: (string | undefined)[]) =>
    of({
      BTC: amounts.map((amount, day) => ({ timestamp: 1_800_000_000 + 86_400 * day, amount })),
    } as WireDualProfitLine);
  // The first answer adds up to 0.1 + 0 = 0.1, the second to 0.1 + 0.2 = 0.3.
  const line = jest.spyOn(DCMV2, 'queryProfitLine').mockReturnValue(days('0.1', undefined));
  openPage(OverviewPage, {}, { accountInfo: { userId: 'ann' } });
  await waitFor(() => expect(screen.getByTestId(dualOverviewIds.profit)).toHaveTextContent(/^\+0\.10* BTC$/));
  expect(screen.queryByText('--')).toBeNull();
  line.mockReturnValue(days('0.1', '0.2'));
  const [page] = screen.UNSAFE_getAllByType(ScrollView);
  act(() => page?.props.refreshControl.props.onRefresh());
  await waitFor(() => expect(screen.getByTestId(dualOverviewIds.profit)).toHaveTextContent(/^\+0\.30* BTC$/));
});
