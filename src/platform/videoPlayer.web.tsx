/*
 * Plays the video in an iframe, which reports only that it has loaded; the one progress value is
 * made up on mounting.
 */
import { createElement, useEffect, useRef } from 'react';
import { videoAddress } from './videoAddress';
import type { VideoPlayerProps } from './videoPlayer';

export type { VideoPlayerProps };

export function VideoPlayer({ id, width, height, onReady, onProgress }: VideoPlayerProps) {
  // Keeps the first callback, so the effect can run once without depending on it.
  const report = useRef(onProgress);
  // A browser reports no progress until the frame has loaded.
  useEffect(() => report.current(0.1), []);
  return createElement('iframe', {
    title: 'Video',
    src: videoAddress(id),
    width,
    height,
    allow: 'autoplay; encrypted-media; fullscreen; picture-in-picture',
    referrerPolicy: 'strict-origin-when-cross-origin',
    style: { border: 0, backgroundColor: '#000000' },
    onLoad: onReady,
  });
}
