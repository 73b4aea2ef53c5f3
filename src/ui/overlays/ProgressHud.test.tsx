/*
 * Runs the busy indicator in a rendered app and checks how long it stays and when it blocks the
 * page. The tests call `ProgressHud`, which keeps its one indicator in module state, and read the
 * outcome from the screen. After a dismissal the page is in use at once, but the indicator leaves
 * only after its fade, hence the `settle` before `isBusy` is expected to be false.
 */
import { act, render, screen } from '@testing-library/react-native';
import { of, Subject, Subscription } from 'rxjs';
import { Text } from '../text/Text';
import { ProgressHUDMaskType, ProgressHud } from './ProgressHud';
import { overlayIds } from './testIds';
import { AppInTest, isShown, settle } from './testing';

beforeEach(() => {
  jest.useFakeTimers();
  render(<AppInTest page={<Text>Page</Text>} />);
});

afterEach(settle);

const isBusy = () => isShown(overlayIds.busy);
const isPageInUse = () => screen.queryByText('Page') !== null;

test('it stays until it is taken down, and only once', () => {
  act(() => ProgressHud.dismiss());
  act(() => ProgressHud.show());
  act(() => ProgressHud.showWithStatus('Placing your order'));
  settle();
  expect(screen.getAllByTestId(overlayIds.busy)).toHaveLength(1);
  expect(screen.getByText('Placing your order')).toBeTruthy();
  expect(isPageInUse()).toBe(false);
  act(() => ProgressHud.dismiss());
  expect(isPageInUse()).toBe(true);
  settle();
  expect(isBusy()).toBe(false);
});

// The notice starts a timer of 1500 ms. The later `show` must cancel it, or it would take down the
// new indicator.
test('a new show outlives the end of the one before', () => {
  act(() => {
    ProgressHud.showSuccessWithStatus('Done');
    ProgressHud.show();
  });
  settle();
  expect(isBusy()).toBe(true);
  act(() => ProgressHud.dismissWithDelay(500));
  act(() => jest.advanceTimersByTime(499));
  expect(isPageInUse()).toBe(false);
  settle();
  expect(isBusy()).toBe(false);
});

test.each<[string, (request: Subject<string>, asking: Subscription) => void]>([
  ['has answered', (request) => request.next('placed')],
  ['has failed', (request) => request.error('refused')],
  ['has ended without a word', (request) => request.complete()],
  ['is left', (_, asking) => asking.unsubscribe()],
])('the page is held from the moment a request is sent until it %s', (_, end) => {
  const request = new Subject<string>();
  const held = ProgressHud.during(request);
  // `during` shows nothing until someone subscribes, so the page is still free here.
  expect(isPageInUse()).toBe(true);
  let asking = Subscription.EMPTY;
  act(() => {
    asking = held.subscribe({ error: () => {} });
  });
  expect(isPageInUse()).toBe(false);
  act(() => end(request, asking));
  expect(isPageInUse()).toBe(true);
});

// `of` answers and completes in one go: the indicator closes before the subscriber shows "Done",
// and the completion that follows must not close that too.
test('the sign that an answer puts up stays when its request ends', () => {
  act(() => {
    ProgressHud.during(of('placed')).subscribe(() => ProgressHud.showSuccessWithStatus('Done'));
  });
  expect(screen.getByText('Done')).toBeTruthy();
});

test.each([
  [ProgressHUDMaskType.None, true],
  [ProgressHUDMaskType.Clear, false],
  [ProgressHUDMaskType.Black, false],
])('with mask %s the page is in use: %s', (mask, inUse) => {
  act(() => ProgressHud.show(mask));
  expect(isPageInUse()).toBe(inUse);
  act(() => ProgressHud.dismiss());
});
