/*
 * Tests the web page screen inside a real navigation stack, with the web view itself replaced by a
 * mock that draws nothing. The mock keeps the props that the screen hands it, so a test plays the
 * web page by calling them: it loads, moves, follows links and posts messages. What comes of it is
 * read from the stack's routes, the heading and the arrows.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import { sandboxOrigin } from '@/core/settings';
import { openBrowserTab } from '@/platform/browserTab';
import type { WebPageProps } from '@/platform/webPage';
import { openStack } from '@/ui/testing';
import { webPageIds } from '../testIds';
import WebViewPage from './WebViewPage';

/**
 * Holds the props of the latest render, so read it anew for each call: an older `take` or
 * `onLoadEnd` would still see an older address and title. The name must begin with `mock`, or Jest
 * refuses its use in the factory below.
 */
let mockPage: WebPageProps;
const mockMove = { goBack: jest.fn(), goForward: jest.fn(), post: jest.fn() };
jest.mock('@/platform/webPage', () => {
  const { useImperativeHandle } = jest.requireActual('react');
  return {
    WebPage: (props: WebPageProps) => {
      mockPage = props;
      // Gives the screen's ref these functions, so presses on the arrows and the greeting after
      // loading end up in `mockMove`.
      useImperativeHandle(props.ref, () => mockMove);
      return null;
    },
  };
});

jest.mock('@/platform/browserTab', () => ({ openBrowserTab: jest.fn() }));

const FOREIGN = 'https://other.test/';
const OWN = `${sandboxOrigin()}/blog/`;
/**
 * The sender is foreign, so only titles and closing get through, which is all that these tests
 * send.
 */
const say = (content: object) =>
  act(async () => mockPage.onMessage({ text: JSON.stringify(content), from: FOREIGN, page: FOREIGN, reply: () => {} }));
const pages = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

it('closes itself when the page asks for it, and none of the pages that lie over it', async () => {
  // The screen doesn't render the web view until the account is initialized. Without this flag
  // `mockPage` would stay unset.
  openStack({ webview: WebViewPage, Security: () => null }, { accountInfo: { isInitialized: true } });
  await act(async () => navigate('webview', { url: OWN }));
  await act(async () => navigate('Security'));
  await say({ eventName: 'closeWebView' });
  expect(pages()).toEqual(['main', 'Security']);
  // The route is gone from the stack by now, so asking again must not close `Security` in its
  // place.
  await say({ eventName: 'closeWebView' });
  expect(pages()).toEqual(['main', 'Security']);
});

it('leaves pages of others to the phone, also where one of ours only leads to them', async () => {
  openStack({ webview: WebViewPage }, { accountInfo: { isInitialized: true } });
  await act(async () => navigate('webview', { url: OWN }));
  // The end of loading gives the page a title by its host. That marks it as having something to
  // show, so following a foreign link leaves it open.
  await act(async () => mockPage.onLoadEnd());
  expect([mockPage.take(`${OWN}fees`), mockPage.take(FOREIGN)]).toEqual([false, true]);
  expect(openBrowserTab).toHaveBeenCalledWith(FOREIGN);
  expect(pages()).toEqual(['main', 'webview']);

  // The open route takes the new address, and the title known so far belongs to the old one. No
  // load has ended for the new address, so the page counts as a mere redirect and closes.
  await act(async () => navigate('webview', { url: `${OWN}help` }));
  await act(async () => void mockPage.take(FOREIGN));
  expect(pages()).toEqual(['main']);
  expect(openBrowserTab).toHaveBeenCalledTimes(2);
});

it('names a page by its host when it has loaded and told no title, as long as it tells none', async () => {
  openStack({ webview: WebViewPage }, { accountInfo: { isInitialized: true } });
  await act(async () => navigate('webview', { url: OWN }));
  expect(screen.getByRole('heading')).toHaveTextContent('Loading...');
  await act(async () => mockPage.onLoadEnd());
  expect(screen.getByRole('heading')).toHaveTextContent('localhost:4010');
  await say({ eventName: 'wvSetTitle', data: { title: 'Help' } });
  // A second end of loading must not put the host back, since a title is already known for this
  // address.
  await act(async () => mockPage.onLoadEnd());
  expect(screen.getByRole('heading')).toHaveTextContent('Help');
});

it('leads back and forth through the pages that were seen, each way only where there is one', async () => {
  openStack({ webview: WebViewPage }, { accountInfo: { isInitialized: true } });
  await act(async () => navigate('webview', { url: OWN }));
  expect(screen.queryByTestId(webPageIds.back)).toBeNull();
  await act(async () => mockPage.onMove({ canGoBack: true, canGoForward: false }));
  expect(screen.queryByTestId(webPageIds.forward)).toBeNull();
  fireEvent.press(screen.getByTestId(webPageIds.back));
  await act(async () => mockPage.onMove({ canGoBack: false, canGoForward: true }));
  expect(screen.queryByTestId(webPageIds.back)).toBeNull();
  fireEvent.press(screen.getByTestId(webPageIds.forward));
  // Each arrow was pressed once, so a swapped pair of handlers would pass here, but a press that
  // does nothing or counts twice would not.
  expect([mockMove.goBack, mockMove.goForward].map((move) => move.mock.calls.length)).toEqual([1, 1]);
});
