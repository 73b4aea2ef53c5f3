import { queryMyInviter } from '@/core/account/referrals';
import { useStr } from '@/core/i18n/useTranslators';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { EditReferralCodeSheet } from './parts/EditReferralCodeSheet';

/** Text with the code of the user's inviter, and a function that opens the sheet about it. */
export function useMyInviter(): { text: string; open: () => void } {
  const $st = useStr();
  const sheet = useSheetWithUI();
  const { data, failure, reload } = useOwnLive('my inviter', (reloads) =>
    followByReading({ name: 'my inviter', read: queryMyInviter, reloads }),
  );
  const open = () => {
    // Before it is known whether the user has an inviter, nothing opens: a user who has one must not be asked for a
    // code.
    if (!data) return reload();
    sheet.open({
      getContent: ({ onClose }) => (
        <EditReferralCodeSheet
          inviteCode={data.share_code}
          onClose={() => {
            onClose();
            reload();
          }}
        />
      ),
    });
  };
  if (data) return { text: data.share_code || $st('inviter_not_set'), open };
  return { text: failure ? $st('inviter_retry') : UNKNOWN_FIGURE, open };
}
