import { act, render, screen } from '@testing-library/react-native';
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

test.each([
  [ProgressHUDMaskType.None, true],
  [ProgressHUDMaskType.Clear, false],
  [ProgressHUDMaskType.Black, false],
])('with mask %s the page is in use: %s', (mask, inUse) => {
  act(() => ProgressHud.show(mask));
  expect(isPageInUse()).toBe(inUse);
  act(() => ProgressHud.dismiss());
});
