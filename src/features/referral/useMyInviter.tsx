import { queryMyInviter } from '@/core/account/referrals';
import { useStr } from '@/core/i18n/useTranslators';
import { useOwnLive } from '@/core/useLive';
import { followByReading } from '@/lib/common/follow';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { EditReferralCodeSheet } from './parts/EditReferralCodeSheet';

/** The code of whoever invited the user, in words, and the sheet that shows it or takes one. */
export function useMyInviter(): { text: string; open: () => void } {
  const $st = useStr();
  const sheet = useSheetWithUI();
  const { data, failure, reload } = useOwnLive('my inviter', (reloads) =>
    followByReading({ name: 'my inviter', read: queryMyInviter, reloads }),
  );
  const open = () => {
    // Who has an inviter must not be asked for one: nothing opens before that is known.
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
  if (data) return { text: data.share_code ?? $st('inviter_not_set'), open };
  return { text: failure ? $st('inviter_retry') : UNKNOWN_FIGURE, open };
}
