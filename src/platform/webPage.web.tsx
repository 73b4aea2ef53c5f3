import { createElement, useEffect, useImperativeHandle, useRef } from 'react';
import { isWebAddress } from './webAddress';
import type { WebPageMessage, WebPageProps } from './webPage';

export type { WebPageHandle, WebPageMessage, WebPageProps } from './webPage';

/**
 * A web page in a frame, whose messages come by `parent.postMessage`. A browser sends no headers of the app along, and
 * doesn't tell where the user goes in the page.
 */
export function WebPage({ ref, url, ...props }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const latest = useRef(props);
  useEffect(() => {
    latest.current = props;
  });
  useImperativeHandle(ref, () => ({
    goBack: () => {},
    goForward: () => {},
    post: (text) => frame.current?.contentWindow?.postMessage(text, '*'),
  }));
  const isShown = isWebAddress(url);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each address is loaded anew
  useEffect(() => {
    if (isShown) latest.current.onLoadStart();
  }, [url, isShown]);
  useEffect(() => {
    const hear = ({ source, origin, data }: MessageEvent) => {
      const page = frame.current?.contentWindow;
      if (!page || source !== page || typeof data !== 'string') return;
      latest.current.onMessage({
        text: data,
        from: origin,
        page: origin,
        reply: (text) => page.postMessage(text, origin),
      });
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, []);
  if (!isShown) return null;
  return createElement('iframe', {
    ref: frame,
    title: 'Web page',
    src: url,
    // The page can't lead the whole window away from the app.
    sandbox: 'allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox allow-downloads',
    referrerPolicy: 'strict-origin-when-cross-origin',
    style: { flex: 1, border: 0 },
    onLoad: () => {
      latest.current.onLoadEnd();
      // On phones the page's script reports the title; here only pages of the app's own host can be read.
      const title = frame.current?.contentDocument?.title;
      if (title) latest.current.onMessage(titleNotice(title));
    },
  });
}

const titleNotice = (title: string): WebPageMessage => ({
  text: JSON.stringify({ type: '$docInfo', data: { title } }),
  from: window.location.origin,
  page: window.location.origin,
  reply: () => {},
});
