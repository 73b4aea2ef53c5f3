/*
 * Runs `jumpAppPage` and `commonAppActionFunc` with only the ends of their paths mocked:
 * `navigate` for screens, `openURL` and `openBrowserTab` for addresses. The steps between, such as
 * `openAppRoute` and `openWebPage`, run for real, so the expectations cover them too.
 */
import { openBrowserTab } from '@/platform/browserTab';
import { openURL } from '@/platform/openURL';
import { sandboxOrigin } from '../settings';
import { navigate } from './navigate';
import { commonAppActionFunc, jumpAppPage } from './pageActions';

jest.mock('@/platform/openURL', () => ({ openURL: jest.fn() }));
jest.mock('@/platform/browserTab', () => ({ openBrowserTab: jest.fn() }));
jest.mock('./navigate', () => ({ navigate: jest.fn() }));

// The tests compare whole call lists, so a call left over from an earlier row would fail the next
// one.
beforeEach(() => jest.clearAllMocks());

const OWN = `${sandboxOrigin()}/page`;
const PAGE = 'https://other.test/page';

// Each row holds the call, then the arguments expected for `navigate` and for `openURL`; an empty
// list means no call. With type "web", `page` wins over `url`, and a router action without
// `page_name` ignores its `url`.
test.each<[() => void, unknown[], unknown[]]>([
  [() => jumpAppPage(undefined), [], []],
  [() => jumpAppPage({ page_type: 'app', page: 'Deposit', params: { a: 1 } }), ['Deposit', { a: 1 }], []],
  [() => jumpAppPage({ page_type: 'web', page: PAGE, url: 'other' }), [], [PAGE]],
  [() => jumpAppPage({ page_type: 'web', url: PAGE }), [], [PAGE]],
  [() => commonAppActionFunc({ type: 'router', url: PAGE }), [], []],
  [
    () => commonAppActionFunc({ type: 'router', page_name: 'SignIn', params: { a: 1 } }, 'main'),
    ['SignIn', { a: 1, backRouterName: 'main' }],
    [],
  ],
  [() => commonAppActionFunc({ type: 'webview', url: OWN }), ['webview', { url: OWN }], []],
  [() => commonAppActionFunc({ type: 'link', url: PAGE }), [], [PAGE]],
])('a configured target leads into the app or out of it: %s', (go, route, address) => {
  go();
  expect(jest.mocked(navigate).mock.calls).toEqual(route.length > 0 ? [route] : []);
  expect(jest.mocked(openURL).mock.calls).toEqual(address.length > 0 ? [address] : []);
});

test('a page of others never opens in the app', () => {
  commonAppActionFunc({ type: 'webview', url: PAGE });
  expect(openBrowserTab).toHaveBeenCalledWith(PAGE);
  expect(navigate).not.toHaveBeenCalled();
});
