import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { settled } from '@/lib/common/testing';
import { canReload, reloadApp } from '@/platform/reload';
import { lazyScreenWith } from './lazyScreen';
import { listIds } from './lists/testIds';
import { openPage } from './testing';

jest.mock('@/core/market/startMarketData', () => ({ startMarketData: () => {} }));
jest.mock('@/platform/reload', () => ({ reloadApp: jest.fn(), canReload: jest.fn(() => true) }));

const lazyScreen = lazyScreenWith();
const settle = () => act(settled);
const tryAgain = async () => {
  fireEvent.press(screen.getByTestId(listIds.retry));
  await settle();
};

const profile: { accounts: unknown } = { accounts: null };
const Accounts = () => <Text>{(profile.accounts as string[]).length} accounts</Text>;

describe('a screen that loads when it is opened', () => {
  it('is asked for again after its code could not be loaded', async () => {
    const answers = [Promise.reject(new Error('no network')), Promise.resolve({ default: () => <Text>Here</Text> })];
    openPage(lazyScreen(() => answers.shift() ?? Promise.reject()));
    await settle();
    await tryAgain();
    expect(screen.getByText('Here')).toBeTruthy();
  });

  it('loads the whole app anew once its code has failed twice, as soon as there is a network', async () => {
    const load = jest.fn(() => Promise.reject(new Error('404')));
    openPage(lazyScreen(load));
    await settle();
    await tryAgain();
    jest.mocked(canReload).mockReturnValueOnce(false);
    await tryAgain();
    expect([load.mock.calls.length, jest.mocked(reloadApp).mock.calls.length]).toEqual([3, 0]);
    await tryAgain();
    expect([load.mock.calls.length, jest.mocked(reloadApp).mock.calls.length]).toEqual([3, 1]);
  });

  it('keeps a failure of its drawing to itself, and can be drawn again', async () => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    openPage(lazyScreen(async () => ({ default: Accounts })));
    await settle();
    profile.accounts = ['first'];
    await tryAgain();
    expect(screen.getByText('1 accounts')).toBeTruthy();
  });
});
