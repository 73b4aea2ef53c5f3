import { createElement, useEffect, useRef } from 'react';
import type { QrCameraProps } from './qrCamera';
import { codeReader } from './qrDecoder.web';

export type { QrCameraProps };

/** Pause (ms) between two readings of the camera's picture. */
const PAUSE = 150;
/**
 * Longest side (pixels) of the picture that is searched. A larger one takes longer and shows no more of a code that
 * fills the window.
 */
const LONGEST = 640;

const openCamera = async (): Promise<MediaStream> => {
  // A page over plain http has no camera.
  if (!navigator.mediaDevices) throw new Error('no camera');
  return navigator.mediaDevices.getUserMedia({ audio: false, video: { facingMode: 'environment' } });
};

async function watch(video: HTMLVideoElement, isOver: () => boolean, onCode: (text: string) => void): Promise<void> {
  const read = await codeReader();
  while (!isOver()) {
    const text = await read(video, LONGEST);
    if (text && !isOver()) onCode(text);
    await new Promise((resolve) => setTimeout(resolve, PAUSE));
  }
}

const fill = { position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'cover' };

export function QrCamera(props: QrCameraProps) {
  const video = useRef<HTMLVideoElement>(null);
  const latest = useRef(props);
  useEffect(() => {
    latest.current = props;
  });
  useEffect(() => {
    let isOver = false;
    let camera: MediaStream | undefined;
    const stop = () => {
      for (const track of camera?.getTracks() ?? []) track.stop();
    };
    const run = async () => {
      camera = await openCamera();
      if (isOver || !video.current) return stop();
      video.current.srcObject = camera;
      await video.current.play();
      await watch(
        video.current,
        () => isOver,
        (text) => latest.current.onCode(text),
      );
    };
    run().catch(() => !isOver && latest.current.onUnavailable());
    return () => {
      isOver = true;
      stop();
    };
  }, []);
  return createElement('video', { ref: video, muted: true, playsInline: true, style: fill });
}
