/*
 * Builds a sheet with two rows, each of which closes the sheet and then leads to a different page.
 * The hook itself opens nothing: it returns a function for the caller to run on a press. The
 * account it read while rendering goes into the website's address.
 */
import { View } from 'react-native';
import { SafeVerifyType } from '@/core/account/secondFactorPrompt';
import { useAccountData } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { resetPage } from '@/features/verification';
import { VerifyCodeAction } from '@/lib/account/verifyVocabulary';
import { SettingItemRow } from '@/ui/rows/SettingItemRow';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { securityIds } from '../testIds';

/**
 * Asks whether the user still has the authenticator, and opens the page that removes it: with its code in the app, or
 * without on the website.
 */
export function useAuthenticatorReset(): () => void {
  const $st = useStr();
  const { open } = useSheetWithUI();
  const [, , account] = useAccountData();
  return () =>
    void open({
      title: $st('account_reset_ga_2fa'),
      containerStyle: { paddingHorizontal: 0 },
      // The sheet hands its own closing function to the content, so both rows can dismiss it
      // before they navigate; otherwise it would still be open when the next page comes.
      getContent: ({ onClose }) => (
        <View>
          <SettingItemRow
            text={$st('ga_reset_tips_have_2fa')}
            testID={securityIds.hasAuthenticator}
            onPress={() => {
              onClose();
              navigate('GoogleAuthUnBind');
            }}
          />
          <SettingItemRow
            text={$st('ga_reset_tips_lost_2fa')}
            testID={securityIds.lostAuthenticator}
            onPress={() => {
              onClose();
              // The choice is appended with '&', so resetPage has to return an address that
              // already has a query.
              const url = `${resetPage(account, VerifyCodeAction.reset_otp)}&choose_reset=${SafeVerifyType.otp}`;
              navigate(MainRouterName.webview, { url });
            }}
          />
        </View>
      ),
      onClose: ({ onClose }) => onClose(),
    });
}
