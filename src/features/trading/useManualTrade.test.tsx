/*
 * Checks two things about the path before a manual order: that the busy sign covers the form while
 * the account's level is unknown, and which check a leveraged token meets first. A small page
 * calls the hook and subscribes on a press. The gates are replaced by sources that the test
 * controls or that never answer, so each flow halts at a known step.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import * as gates from '@/core/account/kycGates';
import * as tokens from '@/features/leveraged-tokens';
import type { CreateOrderRequest } from '@/lib/trade/api/orderRequest';
import { PButton } from '@/ui/buttons/PButton';
import { overlayIds } from '@/ui/overlays/testIds';
import { isShown, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { useManualTrade } from './useManualTrade';

function Page({ request = {}, inOneStep }: { request?: CreateOrderRequest; inOneStep?: boolean }) {
  const { onOrderCreatePrepare } = useManualTrade({ inOneStep });
  return <PButton testID="place" onPress={() => onOrderCreatePrepare(request, 'limit').subscribe()} />;
}

test('the form of an order is held while the identity level loads', () => {
  jest.useFakeTimers();
  // Nothing is emitted until the test does so, which keeps the check open long enough to see the
  // busy sign.
  const level = new Subject<boolean>();
  jest.spyOn(gates, 'whenTradeEnabledIsKnown').mockReturnValue(level);
  openPage(Page);
  fireEvent.press(screen.getByTestId('place'));
  expect(isShown(overlayIds.busy)).toBe(true);
  act(() => level.next(true));
  settle();
  expect(isShown(overlayIds.busy)).toBe(false);
});

test.each([
  [false, 1, 0],
  [true, 0, 1],
])('a leveraged token that is sold in one step (%p) gets the usual checks', (inOneStep, own, usual) => {
  // Spies outlive a row of the table, so their counts are cleared. With a check that never
  // answers, the first row stops at [1, 0]: the level is asked for after a yes.
  const level = jest.spyOn(gates, 'whenTradeEnabledIsKnown').mockClear().mockReturnValue(new Subject());
  const check = jest
    .spyOn(tokens, 'checkLeveragedOrder')
    .mockClear()
    .mockReturnValue(new Promise(() => {}));
  const request = { marketParam: { base: 'BTC3P', quote: 'USDT', type: 'market', side: 'sell', amount: '1' } } as const;
  openPage(() => <Page request={request} inOneStep={inOneStep} />);
  fireEvent.press(screen.getByTestId('place'));
  expect([check.mock.calls.length, level.mock.calls.length]).toEqual([own, usual]);
});
