import { type ReactElement, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { openURL } from './openURL';
import { isWebAddress, originOf, plainAddress } from './webAddress';

export interface WebPageMessage {
  text: string;
  /** Address of the page, or of the frame in it, that sent the message. A browser tells its host alone. */
  from: string;
  /** Address of the page in the view. */
  page: string;
  /** Answers the page that sent the message, and no page of another host that stands there by now. */
  reply: (text: string) => void;
}

export interface WebPageHandle {
  goBack: () => void;
  goForward: () => void;
  /** Sends a text to the page that is shown, whichever it is. */
  post: (text: string) => void;
}

export interface WebPageProps {
  ref?: Ref<WebPageHandle>;
  url: string;
  /** Headers for the request that opens an address. They aren't sent on to another host. */
  headersFor: (url: string) => Record<string, string>;
  /** Script that runs in each page. Not in a browser, which lets nobody put scripts into pages of other hosts. */
  script: string;
  /**
   * Takes over an address that the user goes to from the page, and answers whether it did; the page then stays. Not
   * called in a browser, which doesn't tell where the user goes.
   */
  take: (url: string) => boolean;
  onLoadStart: () => void;
  /** Called with the loaded part of the page, from 0 to 1. */
  onProgress: (progress: number) => void;
  onLoadEnd: () => void;
  onMove: (ways: { canGoBack: boolean; canGoForward: boolean }) => void;
  onMessage: (message: WebPageMessage) => void;
  renderFailure: (retry: () => void) => ReactElement;
}

const isBlank = (address: string): boolean => /^about:/i.test(address);

/**
 * Script that clears the page's storage, once for each view: on Android even private pages find what earlier ones have
 * stored.
 */
const FORGET = `if (!sessionStorage.getItem('appBegan')) localStorage.clear(); sessionStorage.setItem('appBegan', '1'); true;`;

/** Object on which a page gets the app's messages. */
const TARGET = Platform.OS === 'ios' ? 'window' : 'document';

/**
 * A web page, whose messages come by `window.ReactNativeWebView.postMessage`. Nothing of it stays on the device for the
 * next user. On Android that empties the cookies of the whole app each time, so nothing else may rely on them.
 */
export function WebPage({ ref, url, headersFor, script, onMessage, ...props }: WebPageProps) {
  const view = useRef<WebView<object>>(null);
  const opened = (address: string) => {
    const uri = plainAddress(address);
    return { uri, headers: headersFor(uri) };
  };
  const [held, hold] = useState(() => ({ url, source: opened(url) }));
  if (held.url !== url) hold({ url, source: opened(url) });
  // The headers go with the first request and all its redirects, but only as far as the host that they are for.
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

  /** The last address that the app took over. `beginning` counts how often the page has been opened anew. */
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
  /**
   * Called when the view begins to load an address. Android doesn't wait long for an answer of `decide`, and asks
   * nothing about forms: if the app takes an address over only here, the page begins anew.
   */
  const start = (address: string) => {
    if (address !== taken.current && !isTaken(address)) {
      props.onLoadStart();
      return;
    }
    isOpening.current = true;
    setBeginning(beginning + 1);
  };
  /** Opens a link that wants a window of its own in this view: there is no other. */
  const openWindow = (address: string) => {
    if (!isWebAddress(address)) openURL(address);
    else view.current?.injectJavaScript(`location.assign(${JSON.stringify(address)}); true;`);
  };
  /** Reloads the page, with the headers once more. */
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
      // Every address is passed to `decide`; the kit itself opens none outside.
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
        // A page that the user has left for another address may end loading late.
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
