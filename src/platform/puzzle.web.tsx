/*
 * Shows the puzzle's page in a sandboxed iframe and hands what it posts to `hearPuzzle`. Key and
 * page are made once, so later props change the callbacks but not the puzzle.
 */
import { createElement, useEffect, useRef, useState } from 'react';
import { hearPuzzle, type PuzzleProps, puzzlePage } from './puzzlePage';
import { randomId } from './randomId';

export function Puzzle(props: PuzzleProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const latest = useRef(props);
  const [key] = useState(randomId);
  const [srcDoc] = useState(() => puzzlePage(props, key, '(text => parent.postMessage(text, "*"))'));
  useEffect(() => {
    latest.current = props;
  });
  useEffect(() => {
    const hear = ({ source, data }: MessageEvent) => {
      // Without `allow-same-origin` the frame's origin is opaque, so its window tells the sender.
      if (source && source === frame.current?.contentWindow) hearPuzzle(data, key, latest.current);
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [key]);
  return createElement('iframe', {
    ref: frame,
    title: 'Captcha',
    srcDoc,
    sandbox: 'allow-scripts allow-popups',
    style: { width: '100%', height: '100%', border: 0 },
  });
}
