import { StyleSheet, View, type ViewStyle } from 'react-native';
import { isVerifyCode } from '@/core/account/accountChecks';
import { useAccountData } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { VerifyType } from '@/lib/account/verifyVocabulary';
import { plainKeys } from '@/lib/common/plainKeys';
import { readClipboard } from '@/platform/clipboard';
import { toast } from '@/ui/overlays/toast';
import { PageLink } from '../parts/PageLink';
import { resetPage } from '../resetPage';
import { verificationIds } from '../testIds';
import { CodeField, type CodeFieldProps, FieldButton } from './CodeField';

const styles = StyleSheet.create({ link: { alignSelf: 'flex-start', marginTop: 10, marginHorizontal: 15 } });

type OwnProps = Omit<CodeFieldProps, 'verifyType'>;

/** Field for an authenticator's code, with a button that pastes it. */
export function AuthenticatorCodeField(field: OwnProps) {
  const $st = useStr();
  const paste = async () => {
    // Only a text that is a code as a whole counts. A copied address or phone number has digits, too.
    const code = plainKeys(await readClipboard()).replace(/\s/g, '');
    if (isVerifyCode(code)) field.setValue(code);
    else toast($st('paste_no_code'));
  };
  return (
    <CodeField
      {...field}
      verifyType={VerifyType.verify_otp}
      suffix={
        <FieldButton text={$st('paste_button_text')} testID={verificationIds.pasteCode} onPress={() => void paste()} />
      }
    />
  );
}

interface Props extends OwnProps {
  /** What the code confirms, in the service's words. */
  action: string;
  /** Name of the account, for a user who isn't signed in yet. */
  account?: string;
  style?: ViewStyle;
}

/** Field for an authenticator's code, with a link for users who have lost their authenticator. */
export function AuthenticatorField({ action, account, style, ...field }: Props) {
  const $st = useStr();
  const [email, phone] = useAccountData();
  const openReset = () => {
    navigate(MainRouterName.webview, { url: resetPage(email || phone || account || '', action || 'unknown') });
  };
  return (
    <View style={style}>
      <AuthenticatorCodeField {...field} />
      <PageLink
        text={$st('ga_reset_lost_2fa')}
        testID={verificationIds.lostAuthenticator}
        style={styles.link}
        onPress={openReset}
      />
    </View>
  );
}
