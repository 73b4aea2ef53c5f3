/*
 * Asks for confirmation before it signs the user out, and keeps the button loading and disabled
 * meanwhile. A press only opens the alert; its second action starts the sign-out, and a value from
 * that stream leads to the main page.
 */
import { useState } from 'react';
import { Platform, type StyleProp, type ViewStyle } from 'react-native';
import { AccountManager } from '@/core/account/AccountManager';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ZorvikAlert } from '@/ui/alerts/ZorvikAlert';
import { PButton } from '@/ui/buttons/PButton';
import { settingsIds } from '../testIds';

export function SignOutButton({ style }: { style?: StyleProp<ViewStyle> }) {
  const $st = useStr();
  const [isSigningOut, setSigningOut] = useState(false);
  const signOut = () => {
    // Set before the subscription, so that a stream that ends synchronously still has the last
    // word and clears the flag.
    setSigningOut(true);
    AccountManager.shared.signOut().subscribe({
      next: () => navigate(MainRouterName.main),
      // A stream that fails never completes, so error and complete must each clear the flag.
      // Otherwise the button would stay disabled after a failure, and the user couldn't try again.
      error: () => setSigningOut(false),
      complete: () => setSigningOut(false),
    });
  };
  const ask = () =>
    ZorvikAlert.show({
      title: $st('sign_out_button'),
      content: $st(Platform.OS === 'web' ? 'user_logout_tab_content' : 'user_logout_warning_content'),
      actions: [
        { name: $st('condition_change_cancel'), callBack: () => {} },
        { name: $st('confirm_title'), callBack: signOut },
      ],
    });
  return (
    <PButton
      block
      text={$st('sign_out_button')}
      testID={settingsIds.signOut}
      loading={isSigningOut}
      disabled={isSigningOut}
      style={style}
      onPress={ask}
    />
  );
}
