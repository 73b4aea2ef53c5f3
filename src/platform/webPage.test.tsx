import { act, render } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Linking, View } from 'react-native';
import type { WebViewProps } from 'react-native-webview';
import { WebPage, type WebPageMessage, type WebPageProps } from './webPage';

let mockKit: Required<WebViewProps>;
let mockMounts = 0;
const mockInject = jest.fn();
const mockReload = jest.fn();

// Jest lifts this call above the imports, so the factory fetches React itself and names only outer
// variables that begin with `mock`.
jest.mock('react-native-webview', () => {
  const { useEffect, useImperativeHandle } = jest.requireActual('react');
  return {
    WebView: ({ ref, ...props }: WebViewProps & { ref: unknown }) => {
      mockKit = props as Required<WebViewProps>;
      // The empty list makes this run once for each mount: a changed `key` raises the count, a
      // mere new render doesn't.
      useEffect(() => {
        mockMounts += 1;
      }, []);
      useImperativeHandle(ref, () => ({ injectJavaScript: mockInject, reload: mockReload }));
      return null;
    },
  };
});

const OWN = 'https://own.test/start';
const OTHER = 'https://other.test/landing';
const heard: WebPageMessage[] = [];
const nothing = () => {};

const props: WebPageProps = {
  url: OWN,
  headersFor: (url): Record<string, string> => (url.startsWith('https://own.test/') ? { Cookie: 'sid=1' } : {}),
  script: '',
  take: (url) => url.startsWith('https://go.test/'),
  onLoadStart: nothing,
  onProgress: nothing,
  onLoadEnd: nothing,
  onMove: nothing,
  onMessage: (message) => heard.push(message),
  renderFailure: () => <></>,
};

// An event of the kit with only the fields that count here.
const event = (nativeEvent: object) => ({ nativeEvent }) as never;
const ask = (url: string, isTopFrame = true) => {
  let answer: boolean | undefined;
  act(() => {
    answer = mockKit.onShouldStartLoadWithRequest({ url, isTopFrame } as never);
  });
  return answer;
};

const openOutside = jest.spyOn(Linking, 'openURL');

beforeEach(() => {
  jest.clearAllMocks();
  openOutside.mockResolvedValue(undefined);
  heard.length = 0;
});

it('never lets the cookie follow a redirect to another host', () => {
  render(<WebPage {...props} />);
  expect(mockKit.source).toEqual({ uri: OWN, headers: { Cookie: 'sid=1' } });
  expect(ask('https://own.test/next')).toBe(true);
  // The same host with http instead of https is another origin: the load is refused, and the
  // address opened anew without the cookie.
  expect(ask('http://own.test/next')).toBe(false);
  expect(mockKit.source).toEqual({ uri: 'http://own.test/next', headers: {} });
  expect(ask(OTHER)).toBe(false);
  expect(mockKit.source).toEqual({ uri: OTHER, headers: {} });
  // Opening the page anew asks about the same address again.
  expect(ask(OTHER)).toBe(true);
});

it('opens the very host that the cookie was given for', () => {
  // The address parser reads the backslash as a slash, so the host is own.test and the rest its
  // path. Another parser could take own.test for a user name and other.test for the host.
  render(<WebPage {...props} url={'https://own.test\\@other.test/'} />);
  expect(mockKit.source).toEqual({ uri: 'https://own.test/@other.test/', headers: { Cookie: 'sid=1' } });
});

it('gives away the links that somebody takes, but loads the page that it was opened with', () => {
  render(<WebPage {...props} url="https://go.test/start" />);
  // The address that was opened is no link, so `take` isn't asked, although it would say yes.
  expect(ask('https://go.test/start')).toBe(true);
  expect(ask('https://go.test/other')).toBe(false);
  expect(mockKit.source).toEqual({ uri: 'https://go.test/start', headers: {} });
});

it('begins anew when the phone has gone on to what was taken, or has not asked about it', () => {
  const take = jest.fn(props.take);
  const onLoadStart = jest.fn();
  render(<WebPage {...props} take={take} onLoadStart={onLoadStart} />);
  const first = mockMounts;
  const start = (url: string) => act(() => mockKit.onLoadStart(event({ url })));
  start(OWN);
  expect([mockMounts - first, onLoadStart.mock.calls.length]).toEqual([0, 1]);
  ask('https://go.test/late');
  // `decide` has already taken this one over: as the phone starts it all the same, the view is
  // mounted anew without asking `take` twice.
  start('https://go.test/late');
  expect([mockMounts - first, take.mock.calls.length]).toEqual([1, 1]);
  // Nobody asked about this one beforehand, as with a form: `start` itself calls `take`, then
  // mounts the view anew.
  start('https://go.test/form');
  expect([mockMounts - first, take.mock.calls.length]).toEqual([2, 2]);
  expect(onLoadStart).toHaveBeenCalledTimes(1);
});

it('lets people go anywhere once the page is there, as their own requests carry nothing', () => {
  render(<WebPage {...props} />);
  // A load that ends at the opened origin ends the opening phase, and with it the comparison of
  // origins.
  act(() => mockKit.onLoadEnd(event({ url: OWN })));
  expect(ask(OTHER)).toBe(true);
  expect(mockKit.source).toEqual({ uri: OWN, headers: { Cookie: 'sid=1' } });
});

it.each([
  ['tel:+12025550143', true],
  ['mailto:help@own.test', true],
  ['file:///etc/hosts', false],
  ['content://contacts', false],
  ['javascript:alert(1)', false],
])('%s is never loaded, and given to another app: %s', (url, isGiven) => {
  render(<WebPage {...props} />);
  // `decide` hands each of these to `openURL` and answers false; the table's second column says
  // which are to reach `Linking`.
  expect(ask(url)).toBe(false);
  expect(openOutside).toHaveBeenCalledTimes(isGiven ? 1 : 0);
});

it('sends the cookie no further either when a page that failed is opened again', () => {
  let retry = () => {};
  const renderFailure = (again: () => void): ReactElement => {
    retry = again;
    return <View />;
  };
  render(<WebPage {...props} renderFailure={renderFailure} />);
  // A failed load ends as well, which closes the opening phase. `retry` has to begin it again, or
  // the other host would be let through with the headers.
  act(() => mockKit.onLoadEnd(event({ url: OWN, code: -2 })));
  mockKit.renderError(undefined, -2, 'No network');
  retry();
  expect(mockReload).toHaveBeenCalledTimes(1);
  expect(ask(OTHER)).toBe(false);
  expect(mockKit.source).toEqual({ uri: OTHER, headers: {} });
});

it.each([
  ['https://other.test/a?b="c"', ['https://other.test/a?b="c"'], []],
  ['mailto:help@own.test', [], ['mailto:help@own.test']],
  ['javascript:steal()', [], []],
  ['', [], []],
])('a link to %s that wants a window of its own has none but this', (targetUrl, here, outside) => {
  render(<WebPage {...props} />);
  act(() => mockKit.onOpenWindow(event({ targetUrl })));
  const went: string[] = [];
  // Runs each script with a `location` that notes where it is sent. The quotes in the first
  // address would break the script if they weren't escaped.
  for (const [script] of mockInject.mock.calls) {
    new Function('location', script)({ assign: (address: string) => went.push(address) });
  }
  expect([went, openOutside.mock.calls.flat()]).toEqual([here, outside]);
});

it('answers the page that has asked, and not the one that stands there by now', () => {
  render(<WebPage {...props} />);
  act(() => mockKit.onNavigationStateChange({ url: OTHER } as never));
  act(() => mockKit.onMessage(event({ url: OWN, data: 'hello' })));
  expect(heard).toEqual([expect.objectContaining({ text: 'hello', from: OWN, page: OTHER })]);
  heard[0]?.reply('secret');
  const page = {
    location: { origin: 'https://other.test' },
    window: { dispatchEvent: jest.fn() },
    MessageEvent: Object,
  };
  // The names become parameters and the values their arguments, so the same script can be run at
  // both origins.
  const run = new Function(...Object.keys(page), mockInject.mock.calls[0][0]);
  run(...Object.values(page));
  expect(page.window.dispatchEvent).not.toHaveBeenCalled();
  page.location.origin = 'https://own.test';
  run(...Object.values(page));
  expect(page.window.dispatchEvent).toHaveBeenCalledTimes(1);
});

it('begins without what a page had stored before, but keeps it while people go through its pages', () => {
  render(<WebPage {...props} />);
  expect(mockKit.incognito).toBe(true);
  const store = () => {
    const values = new Map<string, string>();
    return {
      getItem: (key: string) => values.get(key) ?? null,
      setItem: (key: string, value: string) => void values.set(key, value),
      clear: () => values.clear(),
    };
  };
  // Both stores outlast the two page loads, as within one view. The first load finds no mark in
  // the session store and clears the local one; the second finds the mark and clears nothing.
  const [localStorage, sessionStorage] = [store(), store()];
  const openPage = () =>
    new Function('localStorage', 'sessionStorage', mockKit.injectedJavaScriptBeforeContentLoaded)(
      localStorage,
      sessionStorage,
    );
  localStorage.setItem('token', 'of somebody else');
  openPage();
  expect(localStorage.getItem('token')).toBeNull();
  localStorage.setItem('token', 'own');
  openPage();
  expect(localStorage.getItem('token')).toBe('own');
});
