import { act, screen } from '@testing-library/react-native';
import { navigate, navigationRef } from '@/core/navigation/navigate';
import type { WebPageProps } from '@/platform/webPage';
import { openStack } from '@/ui/testing';
import WebViewPage from './WebViewPage';

let mockPage: WebPageProps;
jest.mock('@/platform/webPage', () => ({
  WebPage: (props: WebPageProps) => {
    mockPage = props;
    return null;
  },
}));

const FOREIGN = 'https://other.test/';
const say = (content: object) =>
  act(async () => mockPage.onMessage({ text: JSON.stringify(content), from: FOREIGN, page: FOREIGN, reply: () => {} }));
const pages = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

it('closes itself when the page asks for it, and none of the pages that lie over it', async () => {
  openStack({ webview: WebViewPage, Security: () => null }, { accountInfo: { isInitialized: true } });
  await act(async () => navigate('webview', { url: FOREIGN }));
  await act(async () => navigate('Security'));
  await say({ eventName: 'closeWebView' });
  expect(pages()).toEqual(['main', 'Security']);
  await say({ eventName: 'closeWebView' });
  expect(pages()).toEqual(['main', 'Security']);
});

it('names a page by its host when it has loaded and told no title, as long as it tells none', async () => {
  openStack({ webview: WebViewPage }, { accountInfo: { isInitialized: true } });
  await act(async () => navigate('webview', { url: FOREIGN }));
  expect(screen.getByRole('heading')).toHaveTextContent('Loading...');
  await act(async () => mockPage.onLoadEnd());
  expect(screen.getByRole('heading')).toHaveTextContent('other.test');
  await say({ eventName: 'wvSetTitle', data: { title: 'Help' } });
  await act(async () => mockPage.onLoadEnd());
  expect(screen.getByRole('heading')).toHaveTextContent('Help');
});
