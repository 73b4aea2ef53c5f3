import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useTheme } from '@/core/theme/useTheme';
import { extractAddress } from '@/core/wallet/extractAddress';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon, type IconName } from '../icons/Icon';
import { FormField } from '../inputs/FormField';
import { toast } from '../overlays/toast';
import { coinIds } from './testIds';

const styles = StyleSheet.create({
  buttons: { height: '100%', flexDirection: 'row', paddingRight: 8 },
  button: { height: '100%', justifyContent: 'center', paddingHorizontal: 8 },
});

interface ButtonProps {
  icon: IconName;
  label: string;
  testID: string;
  onPress: () => void;
}

/** Button at the end of the address field. */
export function AddressFieldButton({ icon, label, testID, onPress }: ButtonProps) {
  const theme = useTheme();
  return (
    <TouchableOpacity testID={testID} accessibilityLabel={label} style={styles.button} onPress={onPress}>
      <Icon name={icon} size={20} color={theme.accent} />
    </TouchableOpacity>
  );
}

interface Props {
  value: string;
  /**
   * Called with the address, and after a scan also with its memo. The memo is empty when the scanned code names none.
   */
  onChange: (address: string, memo?: string) => void;
  error?: string;
  onBlur?: () => void;
  /** Further buttons, before the one that scans a code. */
  more?: ReactNode;
}

/** Field for the address that coins are sent to. The user can type, paste or scan it. */
export function AddressField({ value, onChange, error, onBlur, more }: Props) {
  const $st = useStr();
  const scan = () =>
    navigate(MainRouterName.RQScanner, {
      title: $st('address_scan_title'),
      onResult: (text) => {
        const { address, memo = '' } = extractAddress(text.trim());
        // A code without an address empties the field too: the address before isn't the one that the user just scanned.
        onChange(address, memo);
        toast($st(address ? 'qr_scanner_success' : 'address_scan_no_address'));
      },
    });
  return (
    <FormField
      label={$st('balance_withdraw_address_hint')}
      value={value}
      error={error}
      // No address has spaces, but copied ones often come with some.
      clean={(text) => text.replace(/\s/g, '')}
      onTextChanged={(text) => onChange(text)}
      inputProps={{ testID: coinIds.address, autoCapitalize: 'none', autoCorrect: false, autoComplete: 'off', onBlur }}
      renderSuffixView={() => (
        <View style={styles.buttons}>
          {more}
          <AddressFieldButton icon="scan" label={$st('address_scan')} testID={coinIds.scanAddress} onPress={scan} />
        </View>
      )}
    />
  );
}
