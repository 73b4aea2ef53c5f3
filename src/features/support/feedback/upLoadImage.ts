import { catchError, defaultIfEmpty, defer, forkJoin, type Observable, switchMap, tap, throwError } from 'rxjs';
import { upload } from '@/core/http/HttpUtils';
import { getTradeDependencyInstance, hosts } from '@/lib/common/dependency';
import { authorized } from '@/lib/trade/api/calls';
import { readBytes } from '@/platform/pickFile';
import { FORM_TYPE, formBody } from './formBody';

/** Pictures must be smaller. */
export const MAX_SIZE_LIMIT = 2 * 1024 * 1024;

export enum UploadFailedCode {
  enumSizeLimit = -1000,
}

export interface FeedbackImage {
  uri: string;
  type: string;
  /** In bytes. */
  fileSize: number;
  fileName: string;
}

interface UploadRequest {
  images: readonly FeedbackImage[];
  /** Hears of the first picture that isn't taken. None is, then. */
  onError?: (error: unknown, image: FeedbackImage) => void;
  beforeUpload?: () => void;
  endUpload?: () => void;
}

/** Where the service takes one picture. */
interface Slot {
  upload_url: string;
  upload_body: Record<string, string>;
  /** The picture's name in the report. */
  key: string;
}

const askForSlot = ({ type, fileSize }: FeedbackImage): Observable<Slot> =>
  authorized.postAgain<Slot>(`${hosts().TRADE_HOST}/feedback/resource/`, { content_type: type, size: fileSize });

async function put({ uri, type, fileName }: FeedbackImage, { upload_url, upload_body, key }: Slot): Promise<string> {
  await upload({
    method: 'POST',
    url: upload_url,
    params: getTradeDependencyInstance().getRunTimeHost().commonParam,
    headers: { 'Content-Type': FORM_TYPE },
    data: formBody(upload_body, { name: fileName, type, bytes: await readBytes(uri) }),
  });
  return key;
}

/** Sends the pictures of a report to support. Answers the names under which the report has them, in their order. */
export function upLoadImage({ images, onError, beforeUpload, endUpload }: UploadRequest): Observable<string[]> {
  const each = <T>(step: (image: FeedbackImage, index: number) => Observable<T> | Promise<T>): Observable<T[]> =>
    forkJoin(
      images.map((image, index) =>
        defer(() => step(image, index)).pipe(
          catchError((error) => {
            onError?.(error, image);
            return throwError(() => error);
          }),
        ),
      ),
    ).pipe(defaultIfEmpty([]));

  return defer(() => {
    const position = images.findIndex(({ fileSize }) => fileSize >= MAX_SIZE_LIMIT);
    const tooLarge = images[position];
    if (tooLarge) {
      const error = { code: UploadFailedCode.enumSizeLimit, message: 'out of size', data: position + 1 };
      onError?.(error, tooLarge);
      return throwError(() => error);
    }
    beforeUpload?.();
    return each(askForSlot).pipe(
      switchMap((slots) => each((image, index) => put(image, slots[index] as Slot))),
      tap(() => endUpload?.()),
    );
  });
}
