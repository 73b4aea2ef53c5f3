/*
 * Shows the identity page in an iframe and answers its messages. The page posts to the parent
 * window, where one listener takes only what comes from this frame, leaves the check of the key to
 * `answerOf`, and posts any answer back.
 */
import { createElement, useEffect, useRef, useState } from 'react';
import { answerOf, type IdentityPageProps, identityPage } from './identityPage';
import { randomId } from './randomId';

export function IdentityWebCheck({ scriptUrl, ...asked }: IdentityPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  // Lets the listener, which is set up once per key, call the `getToken` and `onFailed` of the
  // latest render.
  const latest = useRef(asked);
  const [key] = useState(randomId);
  const [srcDoc] = useState(() => identityPage(scriptUrl, key, 'window', '(text => parent.postMessage(text, "*"))'));
  useEffect(() => {
    latest.current = asked;
  });
  useEffect(() => {
    const hear = async ({ source, data }: MessageEvent) => {
      const page = frame.current?.contentWindow;
      if (!page || source !== page) return;
      const answer = await answerOf(data, key, latest.current);
      // A sandboxed page without an origin matches no target but '*'.
      if (answer) page.postMessage(answer, '*');
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [key]);
  return createElement('iframe', {
    ref: frame,
    title: 'Identity check',
    srcDoc,
    // The page runs in a frame without the app's origin: it can't reach the app's page or storage.
    sandbox: 'allow-scripts allow-forms allow-popups',
    allow: 'camera; microphone',
    style: { flex: 1, border: 0 },
  });
}
