/*
 * Shows the user's uid in a profile row and copies it on a press. Without a uid, the row shows a
 * placeholder and gets no press handler, and so ProfileRow leaves out the copy icon too.
 */
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { copyText } from '@/platform/clipboard';
import { toast } from '@/ui/overlays/toast';
import { settingsIds } from '../testIds';
import { ProfileRow } from './ProfileRow';

/** Row with the number that customer support asks for. */
export function UserIdRow() {
  const $st = useStr();
  const { uid } = useAccountInfo();
  const copy = async (text: string) => {
    // The toast waits for the result of the copy, so a false result isn't announced as a success.
    if (await copyText(text)) toast($st('copy_success'));
  };
  return (
    <ProfileRow
      title={$st('profile_user_id')}
      text={uid ?? UNKNOWN_FIGURE}
      icon="copy"
      testID={settingsIds.userId}
      onPress={uid ? () => void copy(uid) : undefined}
    />
  );
}
