import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStr } from '@/core/i18n/useTranslators';
import { deletePickedFile } from '@/platform/pickedFiles';
import type { PickedFile } from '@/platform/pickFile';
import { FileTooLarge, FileTooSmall, uploadFile } from './uploadFile';

/** A file that a user attaches. */
export interface UploadedFile {
  /** Its name in the exchange's store; absent until it is there. */
  apiUrl?: string;
  id: number;
  file: PickedFile;
  isLoading?: boolean;
  errorMsg?: string;
}

let lastId = 0;

/**
 * The exchange has what the files were for, for sure: their copies on this device go. After a lost answer they stay, since
 * they may have to be sent again.
 */
export function forgetFiles(files: readonly UploadedFile[]): void {
  for (const { file } of files) deletePickedFile(file.uri);
}

function reasonOf(error: unknown) {
  if (error instanceof FileTooLarge) return 'upload_too_large';
  return error instanceof FileTooSmall ? 'upload_too_small' : 'upload_failed';
}

/** The files of a picker and their ways to the store. The owner is told of every change. */
export function useUploads(
  initial: readonly UploadedFile[],
  onChange: (list: UploadedFile[]) => void,
  leastBytes?: number,
) {
  const $st = useStr();
  const [list, setList] = useState<UploadedFile[]>(() =>
    // Whoever left while a file was under way finds it not sent.
    initial.map((entry) => (entry.isLoading ? { ...entry, isLoading: false, errorMsg: $st('upload_failed') } : entry)),
  );
  const tell = useEffectEvent(onChange);
  /** Whether the owner knows the list: not when files have stopped on their way since. */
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
  /** A file that was replaced or removed on the way has nothing to tell any more. */
  const end = (file: PickedFile, outcome: Pick<UploadedFile, 'apiUrl' | 'errorMsg'>) =>
    setList((held) => held.map((entry) => (entry.file === file ? { ...entry, isLoading: false, ...outcome } : entry)));

  return {
    list,
    /** Sends a file, in place of the one of that id. */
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
