import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { deletePickedFile } from '@/platform/pickedFiles';
import type { PickedFile } from '@/platform/pickFile';
import { FileTooLarge, FileTooSmall, uploadFile } from './uploadFile';

/** A file that the user attaches. */
export interface UploadedFile {
  /** Name of the file in the exchange's store; absent until it is uploaded. */
  apiUrl?: string;
  id: number;
  file: PickedFile;
  isLoading?: boolean;
  errorMsg?: string;
}

let lastId = 0;

/**
 * Deletes the device's copies of files, once the exchange surely has what they were for. After a lost answer they have
 * to stay, since they may have to be sent again.
 */
export function forgetFiles(files: readonly UploadedFile[]): void {
  for (const { file } of files) deletePickedFile(file.uri);
}

function reasonOf(error: unknown) {
  if (error instanceof FileTooLarge) return 'upload_too_large';
  return error instanceof FileTooSmall ? 'upload_too_small' : 'upload_failed';
}

/** Files of a picker, with their uploads. `onChange` is called after each change. */
export function useUploads(
  initial: readonly UploadedFile[],
  onChange: (list: UploadedFile[]) => void,
  leastBytes?: number,
) {
  const $st = useStr();
  const [list, setList] = useState<UploadedFile[]>(() =>
    // A file whose upload was cut off because the user left counts as failed.
    initial.map((entry) => (entry.isLoading ? { ...entry, isLoading: false, errorMsg: $st('upload_failed') } : entry)),
  );
  const tell = useEffectEvent(onChange);
  /** Whether `onChange` has had this list already. It hasn't if uploads were cut off since. */
  const isKnown = useRef(!initial.some(({ isLoading }) => isLoading));
  useEffect(() => {
    if (!isKnown.current) tell(list);
    isKnown.current = false;
  }, [list]);

  const put = (entry: UploadedFile) =>
    setList((held) =>
      held.some(({ id }) => id === entry.id)
        ? held.map((other) => (other.id === entry.id ? entry : other))
        : [...held, entry],
    );
  /** Notes how an upload ended. Nothing happens if the file was replaced or removed meanwhile. */
  const end = (file: PickedFile, outcome: Pick<UploadedFile, 'apiUrl' | 'errorMsg'>) =>
    setList((held) => held.map((entry) => (entry.file === file ? { ...entry, isLoading: false, ...outcome } : entry)));

  return {
    list,
    /** Uploads a file. With an `id`, it replaces that file. */
    send: (file: PickedFile, id = ++lastId) => {
      put({ id, file, isLoading: true });
      uploadFile(file, leastBytes).then(
        (apiUrl) => end(file, { apiUrl }),
        (error) => end(file, { errorMsg: $st(reasonOf(error)) }),
      );
    },
    remove: (id: number) => setList((held) => held.filter((entry) => entry.id !== id)),
  };
}
