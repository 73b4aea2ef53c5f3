/*
 * Drives lazily loaded screens through failed loads, a missing version and a failed drawing. Each
 * test opens a screen, lets its promises settle and presses retry, so a press without settling
 * would check the old state.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { newVersion } from '@/core/newVersion';
import { settled } from '@/lib/common/testing';
import { isOutdated } from '@/platform/sharedScripts';
import { lazyScreenWith } from './lazyScreen';
import { listIds } from './lists/testIds';
import { openPage } from './testing';

jest.mock('@/core/market/startMarketData', () => ({ startMarketData: () => {} }));
// By default the running version counts as current, so a failed load offers another try.
jest.mock('@/platform/sharedScripts', () => ({ isOutdated: jest.fn(async () => false) }));

const lazyScreen = lazyScreenWith();
const settle = () => act(settled);
const tryAgain = async () => {
  fireEvent.press(screen.getByTestId(listIds.retry));
  await settle();
};

/**
 * Reading the length of null throws while drawing, until a test puts a list here.
 */
const profile: { accounts: unknown } = { accounts: null };
const Accounts = () => <Text>{(profile.accounts as string[]).length} accounts</Text>;

describe('a screen that loads when it is opened', () => {
  it('is asked for again after its code could not be loaded', async () => {
    // The first load fails and the second succeeds, so the text can only come from a repeated
    // load.
    const answers = [Promise.reject(new Error('no network')), Promise.resolve({ default: () => <Text>Here</Text> })];
    openPage(lazyScreen(() => answers.shift() ?? Promise.reject()));
    await settle();
    await tryAgain();
    expect(screen.getByText('Here')).toBeTruthy();
  });

  it('says at once that its code is gone, and only then', async () => {
    const load = () => Promise.reject(new Error('404'));
    openPage(lazyScreen(load));
    await settle();
    await tryAgain();
    expect(screen.queryByTestId(listIds.reload)).toBeNull();
    // Holds for one call: the next failed load finds the version outdated, and the reload notice
    // replaces the retry button.
    jest.mocked(isOutdated).mockResolvedValueOnce(true);
    await tryAgain();
    expect(screen.getByTestId(listIds.reload)).toBeTruthy();
    expect(screen.queryByTestId(listIds.retry)).toBeNull();
    // This state is shared by all screens, so it is reset for the next test.
    act(() => newVersion.next(false));
  });

  it('keeps a failure of its drawing to itself, and can be drawn again', async () => {
    // React logs errors that a boundary catches, which would clutter the test output.
    jest.spyOn(console, 'error').mockImplementation(() => {});
    openPage(lazyScreen(async () => ({ default: Accounts })));
    await settle();
    profile.accounts = ['first'];
    await tryAgain();
    expect(screen.getByText('1 accounts')).toBeTruthy();
  });
});
