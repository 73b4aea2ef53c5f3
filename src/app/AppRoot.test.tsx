/*
 * Draws the whole app with a navigator that throws, and checks that the root then shows a restart
 * button whose press calls the mocked reload.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { navigationIds } from '@/core/navigation/testIds';
import { reloadApp } from '@/platform/reload';
import { AppRoot } from './AppRoot';
import { startAnew } from './testing';

jest.mock('@/platform/reload', () => ({ reloadApp: jest.fn() }));
jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);
jest.mock('./navigation/MainStackNavigator', () => ({
  MainStackNavigator: () => {
    throw new TypeError('a wrong record');
  },
}));

it('the app offers a new start when not even its tabs can be drawn', async () => {
  // React reports a render error on the console even when a boundary catches it. The empty mock
  // keeps this expected report out of the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await startAnew();
  render(<AppRoot />);
  await HostConfigInitManager.share.start();
  fireEvent.press(await screen.findByTestId(navigationIds.restart));
  expect(reloadApp).toHaveBeenCalled();
});
