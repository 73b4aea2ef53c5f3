/*
 * Confirms with a picture and two texts that a reset request was sent in. The page loads nothing
 * and takes no params. Its button goes to the account tab, by a path made of the main route and
 * the tab's name, instead of one step back.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName, MainTabRouterName } from '@/core/navigation/routes';
import { AccountPage, SubmitButton } from '@/features/verification';
import { PictureHead } from '../parts/PictureHead';
import { securityIds } from '../testIds';

/** Tells that the user's request to reset the authenticator has arrived and is under review. */
export default function GAUnbindSuccessPage() {
  const $st = useStr();
  return (
    <AccountPage title={$st('account_reset_ga_2fa')}>
      <PictureHead
        picture="authenticator"
        title={$st('ga_unbind_submit_check_tip')}
        text={$st('ga_unbind_submit_check_desc')}
      />
      <SubmitButton
        text={$st('button_done')}
        testID={securityIds.done}
        onPress={() => navigate(`${MainRouterName.main}.${MainTabRouterName.ACCOUNT}`)}
      />
    </AccountPage>
  );
}
