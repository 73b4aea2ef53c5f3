import { type ReactElement, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { openURL } from './openURL';
import { isWebAddress, originOf, plainAddress } from './webAddress';

export interface WebPageMessage {
  text: string;
  /** The address of the page, or of the frame in it, that it came from. A browser tells its host alone. */
  from: string;
  /** The address of the page that is shown. */
  page: string;
  /** Answers the page that has asked, and no other that stands there by now. */
  reply: (text: string) => void;
}

export interface WebPageHandle {
  goBack: () => void;
  goForward: () => void;
  /** Reaches whatever page is shown. */
  post: (text: string) => void;
}

export interface WebPageProps {
  ref?: Ref<WebPageHandle>;
  url: string;
  /** What is sent along when an address is opened: not what goes on to another host. */
  headersFor: (url: string) => Record<string, string>;
  /** Runs in each page. A browser lets nobody put scripts into pages of other hosts. */
  script: string;
  /**
   * Takes an address that people go to from the page, in place of the page itself, and answers whether it has. A browser
   * tells nothing of where they go.
   */
  take: (url: string) => boolean;
  onLoadStart: () => void;
  /** From 0 to 1. */
  onProgress: (progress: number) => void;
  onLoadEnd: () => void;
  onMove: (ways: { canGoBack: boolean; canGoForward: boolean }) => void;
  onMessage: (message: WebPageMessage) => void;
  renderFailure: (retry: () => void) => ReactElement;
}

const isBlank = (address: string): boolean => /^about:/i.test(address);

/** Android's private pages find what earlier ones have stored: each page begins without it, once for each view. */
const FORGET = `if (!sessionStorage.getItem('appBegan')) localStorage.clear(); sessionStorage.setItem('appBegan', '1'); true;`;

/** Where the kit hands messages to a page. */
const TARGET = Platform.OS === 'ios' ? 'window' : 'document';

/**
 * One web page. Its messages come by `window.ReactNativeWebView.postMessage`. Nothing of it stays on the device for whoever
 * signs in next. On Android that empties the cookies of the whole app each time: nothing else may rely on them.
 */
export function WebPage({ ref, url, headersFor, script, onMessage, ...props }: WebPageProps) {
  const view = useRef<WebView<object>>(null);
  const opened = (address: string) => {
    const uri = plainAddress(address);
    return { uri, headers: headersFor(uri) };
  };
  const [held, hold] = useState(() => ({ url, source: opened(url) }));
  if (held.url !== url) hold({ url, source: opened(url) });
  // The headers go with the first request and all its redirects: only as far as the host that they are for.
  const isOpening = useRef(true);
  const page = useRef(url);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each source is opened anew
  useEffect(() => {
    isOpening.current = true;
  }, [held.source]);
  useImperativeHandle(ref, () => ({
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
    post: (text) => view.current?.postMessage(text),
  }));

  /** The last address that was taken, and how often the page has begun anew. */
  const taken = useRef('');
  const [beginning, setBeginning] = useState(0);
  const isTaken = (address: string): boolean => {
    const isLink = address !== held.source.uri && !isBlank(address);
    if (!isLink || !props.take(address)) return false;
    taken.current = address;
    return true;
  };

  const decide = (address: string, isTopFrame?: boolean): boolean => {
    if (isTopFrame === false || isBlank(address)) return true;
    if (!isWebAddress(address)) {
      openURL(address);
      return false;
    }
    if (isTaken(address)) return false;
    if (!isOpening.current || originOf(address) === originOf(held.source.uri)) return true;
    hold({ url, source: opened(address) });
    return false;
  };
  /** Android doesn't wait long for an answer, and asks nothing about forms: what comes in all the same goes again. */
  const start = (address: string) => {
    if (address !== taken.current && !isTaken(address)) {
      props.onLoadStart();
      return;
    }
    isOpening.current = true;
    setBeginning(beginning + 1);
  };
  /** A link that wants a window of its own: there is none but this. */
  const openWindow = (address: string) => {
    if (!isWebAddress(address)) openURL(address);
    else view.current?.injectJavaScript(`location.assign(${JSON.stringify(address)}); true;`);
  };
  /** The headers go out once more. */
  const reload = () => {
    isOpening.current = true;
    view.current?.reload();
  };
  const reply = (from: string) => (text: string) => {
    const event = `new MessageEvent('message', { data: ${JSON.stringify(text)} })`;
    const origin = JSON.stringify(originOf(from));
    view.current?.injectJavaScript(`if (location.origin === ${origin}) ${TARGET}.dispatchEvent(${event}); true;`);
  };

  if (!isWebAddress(url)) return null;
  return (
    <WebView
      key={beginning}
      ref={view}
      source={held.source}
      // Every address comes to `decide`; the kit itself opens nothing.
      originWhitelist={['*']}
      injectedJavaScript={script}
      injectedJavaScriptBeforeContentLoaded={FORGET}
      incognito
      allowsInlineMediaPlayback
      style={{ flex: 1, backgroundColor: 'transparent' }}
      onShouldStartLoadWithRequest={({ url: address, isTopFrame }) => decide(address, isTopFrame)}
      onOpenWindow={({ nativeEvent }) => openWindow(nativeEvent.targetUrl)}
      onLoadStart={({ nativeEvent }) => start(nativeEvent.url)}
      onLoadProgress={({ nativeEvent }) => {
        page.current = nativeEvent.url;
        props.onProgress(nativeEvent.progress);
      }}
      onLoadEnd={({ nativeEvent }) => {
        // One that was left for another address may end late.
        if (originOf(nativeEvent.url) === originOf(held.source.uri)) isOpening.current = false;
        props.onLoadEnd();
      }}
      onNavigationStateChange={(state) => {
        page.current = state.url;
        props.onMove(state);
      }}
      onMessage={({ nativeEvent: { data, url: from } }) =>
        onMessage({ text: data, from, page: page.current, reply: reply(from) })
      }
      renderError={() => props.renderFailure(reload)}
    />
  );
}
