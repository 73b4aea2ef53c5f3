import { catchError, defaultIfEmpty, defer, forkJoin, type Observable, switchMap, tap, throwError } from 'rxjs';
import { upload } from '@/core/http/HttpUtils';
import { getTradeDependencyInstance, hosts } from '@/lib/common/dependency';
import { authorized } from '@/lib/trade/api/calls';
import { readBytes } from '@/platform/pickFile';
import { FORM_TYPE, formBody } from './formBody';

/** Size in bytes that a picture must stay below. */
export const MAX_SIZE_LIMIT = 2 * 1024 * 1024;

export enum UploadFailedCode {
  enumSizeLimit = -1000,
}

export interface FeedbackImage {
  uri: string;
  type: string;
  /** Size in bytes. */
  fileSize: number;
  fileName: string;
}

interface UploadRequest {
  images: readonly FeedbackImage[];
  /** Called with the first picture that is refused. The report then gets no pictures at all. */
  onError?: (error: unknown, image: FeedbackImage) => void;
  beforeUpload?: () => void;
  endUpload?: () => void;
}

/** Address to which one picture is uploaded, with the fields that the upload needs. */
interface Slot {
  upload_url: string;
  upload_body: Record<string, string>;
  /** Name of the picture in the report. */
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

/** Uploads the pictures of a report to support. Emits their names in the report, in the same order. */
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
