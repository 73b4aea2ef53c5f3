/*
 * Describes what a row of a feed menu needs, and builds the two entries for copying and deleting.
 * `FeedMenu` draws them and calls `run`.
 */
import type { Translate } from '@/core/i18n/translate';
import { copyText } from '@/platform/clipboard';
import type { IconName } from '@/ui/icons/Icon';
import { toast } from '@/ui/overlays/toast';

export interface MenuEntry {
  /** Last part of the entry's test id. */
  name: string;
  title: string;
  icon: IconName;
  run: () => void;
}

export const copyEntry = (text: string, $st: Translate): MenuEntry => ({
  name: 'copy',
  title: $st('content_copy'),
  icon: 'copy',
  run: async () => {
    // The toast confirms a copy that worked. If `copyText` yields a false value, nothing is shown.
    if (await copyText(text)) toast($st('copy_Tips'));
  },
});

export const deleteEntry = (run: () => void, $st: Translate): MenuEntry => ({
  name: 'delete',
  title: $st('copy_post_detail_delete'),
  icon: 'trash',
  run,
});
