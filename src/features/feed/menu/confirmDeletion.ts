import { type Observable, Subject } from 'rxjs';
import type { Translate } from '@/core/i18n/translate';
import { isOutcomeUnknown } from '@/lib/common/failure';
import { showConfirm } from '@/ui/alerts/NormalAlert';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { feedErrorText } from '../feedErrorText';
import { leaveOut, written } from '../posts/ownChanges';

/** Emits the id of each post that the user has deleted, so that its page closes. */
export const deleted = new Subject<string>();

interface Deletion {
  id: string;
  title: string;
  text: string;
  keepText: string;
  send: () => Observable<unknown>;
}

/** Asks, then deletes a post or comment. After a failure the question stays open. */
export function confirmDeletion({ id, title, text, keepText, send }: Deletion, $st: Translate): void {
  let isSending = false;
  showConfirm({
    title,
    content: text,
    cancelText: keepText,
    okText: $st('copy_post_detail_delete'),
    onOk: (close) => {
      if (isSending) return;
      isSending = true;
      ProgressHud.during(send()).subscribe({
        error: (failure) => {
          isSending = false;
          toast(isOutcomeUnknown(failure) ? $st('feed_delete_unknown') : feedErrorText(failure, $st));
        },
        complete: () => {
          close();
          leaveOut(id);
          deleted.next(id);
          written.next();
          toast($st('delete_kol_post_success_toast'));
        },
      });
    },
  });
}
