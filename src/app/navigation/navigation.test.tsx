/*
 * Sends navigation requests through a real tab navigator that has the login guard in its router,
 * and checks which route is current afterwards. The guard takes the signed-in user from the store,
 * so getState is mocked to build its answer from one variable that the tests set.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { act, render } from '@testing-library/react-native';
import { Log } from '@/core/log/Log';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import type { Route } from '@/core/navigation/routes';
import { AppState, type RootState } from '@/core/store/AppState';
import { AppNavigationContainer } from './AppNavigationContainer';
import { loginGuard } from './loginGuard';

const Tab = createBottomTabNavigator();
const Empty = () => null;

/**
 * Read anew at each getState call, so an assignment inside a test counts from the next navigation
 * on. The setup before each test renders again but does not reset it.
 */
let userId: string | undefined;
jest
  .spyOn(AppState, 'getState')
  .mockImplementation(() => ({ accountInfo: { isInitialized: true, userId } }) as RootState);

const open = (name: Route, params?: object) => {
  act(() => navigate(name, params));
  return navigationRef.getCurrentRoute();
};

beforeEach(() => {
  render(
    <AppNavigationContainer>
      <Tab.Navigator UNSTABLE_router={loginGuard}>
        {['main', 'AddressBook', 'FAQPage', 'SignIn'].map((name) => (
          <Tab.Screen key={name} name={name} component={Empty} />
        ))}
      </Tab.Navigator>
    </AppNavigationContainer>,
  );
});

test('a signed-out user gets what is for everybody, and for every other page the sign-in, without its parameters', () => {
  expect(open('AddressBook', { coin: 'BTC' })).toMatchObject({ name: 'SignIn', params: {} });
  expect(open('FAQPage')?.name).toBe('FAQPage');
  userId = 'ann';
  expect(open('AddressBook', { coin: 'BTC' })).toMatchObject({ name: 'AddressBook', params: { coin: 'BTC' } });
});

test('a route that no navigator has is left with a line in the log', () => {
  const warn = jest.spyOn(Log, 'w').mockImplementation(() => {});
  // The guard replaces only names that the navigator has, so this action passes unchanged. The
  // expected log line names the route and leaves its parameters out.
  expect(open('Security', { token: 'secret' })?.name).toBe('main');
  expect(warn.mock.calls).toEqual([['navigation', 'Nobody takes NAVIGATE Security']]);
});
