/*
 * Gives the sharing page its actions for the picture and the link. Each runs through `trying`,
 * which handles failures in one place, and those that need the picture first get it from `take`,
 * under the progress overlay. They share one `useOneAttempt`, so `isBusy` stands for all of them.
 */
import type { RefObject } from 'react';
import type { ViewInstance } from 'react-native';
import { defer, firstValueFrom } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { Log } from '@/core/log/Log';
import { report } from '@/core/reports/analytics';
import { ReportUtils } from '@/core/reports/ReportUtils';
import { type Messenger, shareImage } from '@/platform/messengers';
import { sendText } from '@/platform/sendText';
import { savePicture, sendPicture, takePicture } from '@/platform/viewPicture';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { useOneAttempt } from '@/ui/useOneAttempt';

/**
 * Functions that save or send a link and the picture that `view` shows. After a failure, a toast tells the user, and
 * they can try again.
 */
export function useShareActions(view: RefObject<ViewInstance | null>, name: string, orderId: string | undefined) {
  const $st = useStr();
  const [isBusy, attempt] = useOneAttempt();
  // Returns a function, so `save` and `send` can go to a button as they are, while `sendTo` and
  // `sendLink` call it at once. The failure is caught inside `attempt`, which so gets a promise
  // that ends normally.
  const trying = (what: () => Promise<void>) => () =>
    attempt(() =>
      what().catch((failure) => {
        Log.w('sharing', 'Nothing was shared', failure);
        toast($st('toast_share_failed'));
      }),
    );
  const take = () => {
    report('app_share_poster');
    return firstValueFrom(
      ProgressHud.during(
        defer(async () => {
          // The ref is read at this moment, not when the hook runs, because it is empty until the
          // view is mounted.
          if (!view.current) throw new Error('There is no picture');
          return takePicture(view.current);
        }),
      ),
    );
  };
  return {
    isBusy,
    save: trying(async () => {
      const isSaved = await savePicture(await take(), name);
      toast($st(isSaved ? 'share_save_image_successfully' : 'permission_tips_share_storage'));
    }),
    /** Sends the picture. Absent on devices that can only save it. */
    send: sendPicture && trying(async () => sendPicture?.(await take())),
    sendTo: (messenger: Messenger) =>
      trying(async () => {
        await shareImage(await take(), messenger);
        // Stands after the `await`, so a failed sharing isn't reported.
        ReportUtils.reportOrderShareInfo(orderId, messenger);
      })(),
    sendLink: (link: string) =>
      trying(async () => {
        report('app_share_link');
        if ((await sendText(link)) === 'copied') toast($st('share_link_copied'));
      })(),
  };
}
