/*
 * Lets the user pick one picture and uploads it behind a progress display, which `finally` removes
 * after success and failure alike. A failed pick is told at once and then ends like an empty
 * choice.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { PictureTooLarge, updateAvatarImage } from '@/core/pictures/sendPicture';
import { pickPictures } from '@/platform/pickFile';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast, toastError } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';

/** Lets the signed-in user choose the picture by which others know them. */
export function useUploadAvatar(): () => void {
  const $st = useStr();
  const [, run] = useOneAttempt();
  const choose = async () => {
    const [file] = await pickPictures(1).catch((failure) => {
      toastError(failure);
      return [];
    });
    // Without a picture there is nothing to upload, so the progress display never appears.
    if (!file) return;
    ProgressHud.show();
    try {
      await updateAvatarImage(file);
      toast($st('account_avatar_change_success'));
    } catch (failure) {
      toast($st(failure instanceof PictureTooLarge ? 'change_avatar_failed_image_to_large' : 'change_avatar_failed'));
    } finally {
      ProgressHud.dismiss();
    }
  };
  return () => run(choose);
}
