import { useRef, useState } from 'react';
import { getImageUploadURL } from '@/core/pictures/sendPicture';
import { type PickedFile, pickPictures } from '@/platform/pickFile';
import { toastError } from '@/ui/overlays/toast';

export const PhotoUploadType = { loading: 1, error: 2, success: 3 } as const;
export type PhotoUploadType = (typeof PhotoUploadType)[keyof typeof PhotoUploadType];

export interface Photo {
  id: number;
  file: PickedFile;
  uploadType: PhotoUploadType;
  /** Name of the photo in posts, once it has been uploaded. */
  url?: string;
}

let lastId = 0;

/** Photos for a new post. Each is uploaded by itself as soon as it is chosen. */
export function usePhotos(most: number) {
  const [photos, setPhotos] = useState<readonly Photo[]>([]);
  const isPicking = useRef(false);
  /** Changes a photo in the list. Nothing happens if it was removed during its upload. */
  const change = (id: number, values: Partial<Photo>) =>
    setPhotos((held) => held.map((photo) => (photo.id === id ? { ...photo, ...values } : photo)));
  const send = ({ id, file }: Photo) => {
    change(id, { uploadType: PhotoUploadType.loading });
    getImageUploadURL(file).then(
      (url) => change(id, url ? { url, uploadType: PhotoUploadType.success } : { uploadType: PhotoUploadType.error }),
      () => change(id, { uploadType: PhotoUploadType.error }),
    );
  };
  const pick = async () => {
    if (isPicking.current) return;
    isPicking.current = true;
    try {
      const files = await pickPictures(most - photos.length);
      const added = files.map((file): Photo => ({ id: ++lastId, file, uploadType: PhotoUploadType.loading }));
      setPhotos((held) => [...held, ...added].slice(0, most));
      for (const photo of added) send(photo);
    } catch (failure) {
      toastError(failure);
    } finally {
      isPicking.current = false;
    }
  };
  return {
    photos,
    pick: () => void pick(),
    sendAgain: send,
    remove: (id: number) => setPhotos((held) => held.filter((photo) => photo.id !== id)),
  };
}
