/*
 * Introduces the authenticator and leads on to adding it. The check in useInstallGA decides
 * whether the download button appears and what the button below says, but it doesn't block the
 * way: onNext can be pressed without an app on this phone, for instance by a user who has the
 * authenticator on another device. The download goes through a question first, and only a yes
 * opens the store.
 */
import { StyleSheet, View } from 'react-native';
import { firstValueFrom } from 'rxjs';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { SubmitButton } from '@/features/verification';
import { openURL } from '@/platform/openURL';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { PButton } from '@/ui/buttons/PButton';
import { AUTHENTICATOR_STORE } from '../authenticatorLink';
import { useInstallGA } from '../hooks/useInstallGA';
import { securityIds } from '../testIds';
import { PictureHead } from './PictureHead';

const styles = StyleSheet.create({
  install: { marginTop: 24, alignSelf: 'center' },
});

interface Props {
  onNext: () => void;
  /** True while the authenticator is being added. */
  disableBtn: boolean;
}

/** Tells what an authenticator is good for, and where to get one. */
export function GAInstallPage({ onNext, disableBtn }: Props) {
  const $st = useStr();
  // False until the first check has answered, so the download button may show briefly on a phone
  // that has the app. It turns true without a reload when the user returns after installing one.
  const isInstalled = useInstallGA();
  // The question names the store of the platform: the App Store on iOS, otherwise Google Play.
  const askToInstall = async () => {
    const question = NormalAlert({
      title: $st('ga_bind_alert_title'),
      content: $st(AppConstants.isIos ? 'ga_bind_alert_download_applestore' : 'ga_bind_alert_download_gp'),
      leftText: $st('button_not_now'),
      rightText: $st('ga_bind_download_button'),
    });
    // The right button is the download. With any other answer the user simply stays on the page.
    if ((await firstValueFrom(question)) === 'right') openURL(AUTHENTICATOR_STORE);
  };
  return (
    <View>
      <PictureHead
        picture="authenticator"
        title={$st('google_auth_bind_gaName')}
        text={$st('ga_bind_install_product_safe')}
      />
      {!isInstalled && (
        <PButton
          text={$st('ga_bind_install_product_download')}
          small
          style={styles.install}
          onPress={() => void askToInstall()}
        />
      )}
      <SubmitButton
        text={$st(isInstalled ? 'ga_bind_button_next' : 'ga_bind_install_product_next')}
        testID={securityIds.bindAuthenticator}
        loading={disableBtn}
        onPress={onNext}
      />
    </View>
  );
}
