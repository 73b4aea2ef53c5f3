/*
 * Menu of the account's security settings: factors, identity check, password and signed-in
 * devices. The factor and password rows just navigate. The identity and device rows load their own
 * data, show a spinner until it is there, and decide on a press where to go by what is known at
 * that moment.
 */
import { StyleSheet, View } from 'react-native';
import { useKycData } from '@/core/account/kycData';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { ReportUtils } from '@/core/reports/ReportUtils';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { SettingsPageContainer } from '@/features/settings';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/loading/Spinner';
import { MenuRow } from '@/ui/rows/MenuRow';
import { Text } from '@/ui/text/Text';
import { useSignedDevices } from '../hooks/useSignedDevices';
import { securityIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    content: { paddingHorizontal: 0, paddingBottom: 100 },
    end: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    count: { fontSize: 15, lineHeight: 21, color: theme.accentSub },
  });

/** Right end of a row: a text, or a spinner until it is known. */
function RowEnd({ text, isLoading }: { text?: string; isLoading: boolean }) {
  // Loading takes precedence over the text. A row with neither shows the chevron alone, as the
  // identity row does once its state is known.
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View style={styles.end}>
      {isLoading ? (
        <Spinner size={18} color={theme.colorLoading} />
      ) : (
        text !== undefined && <Text style={styles.count}>{text}</Text>
      )}
      <Icon name="chevronRight" size={20} color={theme.secondary} />
    </View>
  );
}

function IdentityRow() {
  const $st = useStr();
  const kyc = useKycData();
  // Until the state of the identity check is known, a press does nothing: the user may be verified already.
  const open = () => {
    // With isOpenRegion set, the entry is reported and the result page opens; otherwise a known
    // state leads to the tutorial, without a report.
    if (kyc?.isOpenRegion) {
      ReportUtils.reportKYCEnterFrom('kycInfo');
      navigate(MainRouterName.KycResultPage);
    } else if (kyc) navigate(MainRouterName.KYCTutorial);
  };
  return (
    <MenuRow
      icon="idCard"
      title={$st('account_secure_kyc_title')}
      testID={securityIds.identity}
      rightView={<RowEnd isLoading={!kyc} />}
      onPress={open}
    />
  );
}

function DevicesRow() {
  const $st = useStr();
  const { data: devices, failure, reload } = useSignedDevices();
  // Counts this device too: one current and three others give 4. Undefined while there is no list.
  const count = devices && devices.current_device.length + devices.logged_device.length;
  // A press depends on the state: with a list it opens the devices page and hands the list over,
  // so that page has something to start from; after a failure it tries again; while loading it
  // does nothing.
  const open = () => {
    if (devices) navigate(MainRouterName.SignedDevices, devices);
    else if (failure) reload();
  };
  // The spinner needs both no list and no failure. After a failed first load, the row shows the
  // sign for an unknown figure instead; if a list is there, its count is shown even if a failure
  // is reported too.
  return (
    <MenuRow
      icon="phone"
      title={$st('account_logges_sessions')}
      testID={securityIds.devices}
      rightView={<RowEnd text={String(count ?? UNKNOWN_FIGURE)} isLoading={!devices && !failure} />}
      onPress={open}
    />
  );
}

/** Page with all that guards the user's account. */
export default function SecurityPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <SettingsPageContainer
      header={<NavigationHeader title={$st('account_security')} />}
      scrollViewStyle={styles.content}
    >
      <MenuRow
        icon="shieldCheck"
        title={$st('account_multi_factorAuth')}
        testID={securityIds.factors}
        onPress={() => navigate(MainRouterName.MultiFactorAuth)}
      />
      <IdentityRow />
      <MenuRow
        icon="key"
        title={$st('account_change_password')}
        testID={securityIds.password}
        onPress={() => navigate(MainRouterName.ResetPassword)}
      />
      <DevicesRow />
    </SettingsPageContainer>
  );
}
