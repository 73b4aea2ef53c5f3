/*
 * Shows whether withdrawals are limited to whitelisted addresses, and lets the user change that. A
 * press goes through the authenticator gate first, then a question, and only a confirmed answer
 * sends the new status. The press itself changes no local state, so a cancelled question leaves
 * the switch where it was.
 */
import { StyleSheet } from 'react-native';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useFresh } from '@/core/useLive';
import { WhiteListStatus } from '@/lib/account/wireWhiteList';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { Loaded } from '@/ui/loading/Loaded';
import { SettingItemRow } from '@/ui/rows/SettingItemRow';
import { readWhitelistStatus, setAddressBookWhitelistStatus } from '../AddressBookUtils';
import { addressIds } from '../testIds';
import { useAuthenticatorGate } from '../useAuthenticatorGate';

/**
 * Shared by the row and by the Loaded wrapper around it, so that both are given the same height.
 */
const HEIGHT = 56;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: HEIGHT,
      marginHorizontal: 16,
      marginTop: 12,
      paddingHorizontal: 16,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
  });

/** Switch that limits withdrawals to whitelisted addresses. It shows what the exchange says, not what was pressed. */
export function WhitelistSwitch() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Takes the status from the account information together with a function that reads it anew.
  const status = useFresh('whitelist status', useAccountInfo().whitelistStatus, readWhitelistStatus);
  const whenProtected = useAuthenticatorGate();
  // The argument is the position the user wants, not the present one. In both sets of texts the
  // left button keeps the present setting and the right one changes it, which the check of the
  // answer below relies on.
  const ask = (turnsOn: boolean) => {
    const texts = turnsOn
      ? {
          title: $st('whitelist_status_turn_on_title'),
          content: $st('whitelist_status_turn_on_desc'),
          leftText: $st('whitelist_keep_off'),
          rightText: $st('open_only_dw_whitelist_address_confirm_button'),
        }
      : {
          title: $st('whitelist_status_turn_off_title'),
          content: $st('whitelist_status_turn_off_desc'),
          leftText: $st('whitelist_keep_on'),
          rightText: $st('whitelist_turn_off_button'),
        };
    NormalAlert(texts).subscribe((answer) => {
      if (answer === 'right') setAddressBookWhitelistStatus(turnsOn ? WhiteListStatus.on : WhiteListStatus.off);
    });
  };
  // Any status other than "on" is drawn as off. The question opens inside the gate's callback, so
  // it isn't asked unless the gate lets the user through.
  return (
    <Loaded of={status} height={HEIGHT}>
      {(now) => (
        <SettingItemRow
          useSwitch
          text={$st('whitelist_withdraw_only')}
          switchValue={now === WhiteListStatus.on}
          testID={addressIds.whitelistOnly}
          style={styles.row}
          onPress={(turnsOn) => whenProtected('open_whitelist_address_factor_desc', () => ask(turnsOn))}
        />
      )}
    </Loaded>
  );
}
