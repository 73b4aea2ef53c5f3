/*
 * Follows a user from the support page into the chat and checks what the chat page learns about
 * them. The navigation is real, but the support page is reduced to a button and the web page to
 * nothing. The tests therefore play the part of the web page, by calling the callback found in its
 * route parameters.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { AccountInfo } from '@/core/account/accountInfo';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import type { RouteParams } from '@/core/navigation/routes';
import * as settings from '@/core/settings';
import type { WebPageParams } from '@/features/web-page/routes';
import { AccountInfoTag, AccountType } from '@/lib/account/accountVocabulary';
import { settled } from '@/lib/common/testing';
import { PButton } from '@/ui/buttons/PButton';
import { openStack } from '@/ui/testing';
import { supportIds } from '../testIds';
import { useSupportChat } from './useSupportChat';

// Replaces only the two settings that matter here. The address of the chat is a mock function, so
// that a single test can change its answer.
jest.mock('@/core/settings', () => ({
  ...jest.requireActual('@/core/settings'),
  SUPPORT_EMAIL: 'help@own.test',
  supportChatUrl: jest.fn(() => 'http://localhost:4010/chat'),
}));

const Nothing = () => null;
/**
 * Hands the route parameters to the hook, which is how a test can say that the user's email is
 * lost.
 */
const Page = () => <PButton text="Talk" onPress={useSupportChat(useRouteParams<'SupportPage'>())} />;

/**
 * Each step has its own `act`, so the support page is on screen before its button is looked for,
 * and the work started by the press is done before the test goes on.
 */
async function talk(accountInfo: Partial<AccountInfo>, params?: RouteParams['SupportPage']) {
  openStack({ SupportPage: Page, webview: Nothing }, { accountInfo });
  await act(async () => navigate('SupportPage', params));
  await act(async () => fireEvent.press(screen.getByText('Talk')));
  await act(settled);
}

const own = (account: string, account_type: AccountType) => ({
  accounts: [{ account, account_type, account_info_tag: AccountInfoTag.master }],
});

/** What the page of the chat is told about the user. */
function told(): unknown {
  // If the chat hasn't opened, the current route has no callback and the result is an empty list,
  // so the comparison fails with a readable difference.
  const { onMessageCallback } = (navigationRef.getCurrentRoute()?.params ?? {}) as Partial<WebPageParams>;
  const postMessage = jest.fn();
  // An event that the chat doesn't know goes first. The tests expect a single answer, so a reply
  // to this one would fail them.
  onMessageCallback?.({ eventName: 'somethingElse', data: {}, postMessage });
  onMessageCallback?.({ eventName: 'wvSupportUser', data: {}, postMessage });
  return postMessage.mock.calls;
}

it('names a user whose email is known', async () => {
  await talk({ userId: 'u1', nickname: 'Ann', ...own('ann@own.test', AccountType.email) });
  // Only the start of the name is compared: the nickname, then the mark of the app. What follows
  // is left open.
  expect(told()).toEqual([
    ['wvSupportUser', { name: expect.stringMatching(/^Ann#zorvik-us_/), email: 'ann@own.test' }],
  ]);
});

// Three reasons why no usable email is known. Signing in would solve none of them, not even for
// the guest in the last row, who no longer gets mail at the account's address.
it.each<[string, Partial<AccountInfo>, RouteParams['SupportPage']]>([
  ['signed up by phone', { userId: 'u1', ...own('+12025550143', AccountType.phoneNumber) }, undefined],
  ['gets no email there any more', { userId: 'u1', ...own('lost@own.test', AccountType.email) }, { isEmailLost: true }],
  ['gets no email there any more, and isn’t signed in', {}, { isEmailLost: true }],
])('asks who %s for an email address, and not to sign in', async (_, accountInfo, params) => {
  await talk(accountInfo, params);
  expect(screen.queryByTestId(supportIds.chatWay('signIn'))).toBeNull();
  // The spaces around the address must be gone from what the chat receives. With no nickname to
  // use, the name starts with the part before the @.
  fireEvent.changeText(screen.getByTestId(supportIds.email), ' bob@own.test ');
  await act(async () => fireEvent.press(screen.getByText('Start the chat')));
  expect(told()).toEqual([['wvSupportUser', { name: expect.stringMatching(/^bob#/), email: 'bob@own.test' }]]);
});

it('offers an email where there is no chat', async () => {
  jest.mocked(settings.supportChatUrl).mockReturnValue('');
  await talk({});
  // The text has to contain the address set in the mock above, which shows that it comes from the
  // settings.
  expect(screen.getByText(/help@own\.test/)).toBeTruthy();
});
