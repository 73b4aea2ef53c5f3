/*
 * Opens a sheet with an explanation, a link and one button. Pressing the link opens the address
 * and doesn't itself close the sheet; the button does that through destroy, since contentView
 * supplies its own buttons.
 */
import { $st } from '@/core/i18n/translate';
import { openURL } from '@/platform/openURL';
import { commonAlertShow, destroy } from '@/ui/sheets/commonAlertShow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';

interface Explanation {
  title: string;
  content: string;
  linkDesc: string;
  link: string;
}

/** Tells why something isn't possible, and where to read more. */
export const LinkEnterSheetModal = ({ title, content, linkDesc, link }: Explanation) =>
  commonAlertShow({
    contentView: (
      <SheetContentWrap
        title={title}
        content={content}
        urlLinkTitle={linkDesc}
        onLinkPress={() => openURL(link)}
        confirmButton={$st('trade_got_it')}
        onConfirm={destroy}
      />
    ),
  });
