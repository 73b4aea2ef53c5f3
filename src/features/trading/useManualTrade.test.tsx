import { act, fireEvent, screen } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import * as gates from '@/core/account/kycGates';
import { PButton } from '@/ui/buttons/PButton';
import { overlayIds } from '@/ui/overlays/testIds';
import { isShown, settle } from '@/ui/overlays/testing';
import { openPage } from '@/ui/testing';
import { useManualTrade } from './useManualTrade';

function Page() {
  const { onOrderCreatePrepare } = useManualTrade();
  return <PButton testID="place" onPress={() => onOrderCreatePrepare({}, 'limit').subscribe()} />;
}

test('the form of an order is held while the identity level loads', () => {
  jest.useFakeTimers();
  const level = new Subject<boolean>();
  jest.spyOn(gates, 'whenTradeEnabledIsKnown').mockReturnValue(level);
  openPage(Page);
  fireEvent.press(screen.getByTestId('place'));
  expect(isShown(overlayIds.busy)).toBe(true);
  act(() => level.next(true));
  settle();
  expect(isShown(overlayIds.busy)).toBe(false);
});
