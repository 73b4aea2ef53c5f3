type Source = HTMLVideoElement | ImageBitmap;

interface Detector {
  detect(source: Source): Promise<{ rawValue: string }[]>;
}

interface DetectorClass {
  new (options: { formats: string[] }): Detector;
  getSupportedFormats(): Promise<string[]>;
}

const isDetectorClass = (value: unknown): value is DetectorClass =>
  typeof value === 'function' && 'getSupportedFormats' in value;

/** The browser's own reader of QR codes, as browsers on phones have it; null in others. */
async function ownDetector(): Promise<Detector | null> {
  const found: unknown = Reflect.get(globalThis, 'BarcodeDetector');
  if (!isDetectorClass(found)) return null;
  const formats = await found.getSupportedFormats().catch((): string[] => []);
  return formats.includes('qr_code') ? new found({ formats: ['qr_code'] }) : null;
}

const sizeOf = (source: Source) =>
  'videoWidth' in source ? [source.videoWidth, source.videoHeight] : [source.width, source.height];

function pixelsOf(source: Source, longest: number): ImageData | undefined {
  const [width = 0, height = 0] = sizeOf(source);
  if (width === 0 || height === 0) return undefined;
  const scale = Math.min(longest / Math.max(width, height), 1);
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  const context = canvas.getContext('2d', { willReadFrequently: true });
  context?.drawImage(source, 0, 0, canvas.width, canvas.height);
  return context?.getImageData(0, 0, canvas.width, canvas.height);
}

export type ReadCode = (source: Source, longest: number) => Promise<string | undefined>;

/**
 * A function that reads a QR code from a picture in this browser. Where the browser has no reader of its own, the
 * picture is searched at no more than `longest` pixels on its longer side.
 */
export async function codeReader(): Promise<ReadCode> {
  const detector = await ownDetector();
  if (detector) {
    return async (source) => {
      const [code] = await detector.detect(source).catch(() => []);
      return code?.rawValue;
    };
  }
  const { default: read } = await import('jsqr');
  return async (source, longest) => {
    const pixels = pixelsOf(source, longest);
    return pixels && read(pixels.data, pixels.width, pixels.height)?.data;
  };
}
