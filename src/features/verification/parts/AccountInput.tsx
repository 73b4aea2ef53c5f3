/*
 * Edits an account name that the parent holds in full, while the user sees a phone number without
 * its area code. shownAccount turns the full name into the visible text, and accountName turns the
 * text back before it is reported. The chosen country is the one piece of state kept here, and
 * both conversions depend on its area code. Picking another country therefore reports a new name
 * too, even though the visible number stays the same.
 */
import { type Ref, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { AccountCode } from '@/core/account/accountChecks';
import type { CountryInfo } from '@/core/account/accountInfo';
import { USAPhoneConfig } from '@/core/account/accountInfo';
import { initIPLocaleData } from '@/core/config/ipLocale';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import { FormField } from '@/ui/inputs/FormField';
import { keepFocus } from '@/ui/inputs/keepFocus';
import type { TextInputProps } from '@/ui/inputs/TextInput';
import { Text } from '@/ui/text/Text';
import { accountName, shownAccount } from '../accountText';
import { verificationIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    prefix: { height: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
    code: { fontSize: 14, color: theme.colorTextAccent },
    line: { position: 'absolute', right: 0, width: 1, height: 16, backgroundColor: theme.secondarySub },
  });

const digitWidth = 8;
/**
 * The prefix grows with the code, so that the number beside it keeps its distance: "1" gives 44 +
 * 8 = 52, "44" gives 44 + 16 = 60.
 */
const prefixWidth = (areaCode: string): number => 44 + digitWidth * areaCode.length;

interface PrefixProps {
  country: CountryInfo;
  onChange: (country: CountryInfo) => void;
}

/**
 * Button in front of a phone number that shows the area code and opens the page for choosing
 * another. That page gets onChange as a route parameter, from the render in which the button was
 * pressed.
 */
function AreaCode({ country, onChange }: PrefixProps) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <TouchableOpacity
      {...keepFocus}
      testID={verificationIds.areaCode}
      accessibilityLabel={`${$st('country_area_select_title')}, +${country.phoneAreaCode}`}
      style={styles.prefix}
      onPress={() => navigate(MainRouterName.AreaCodePage, { selectItem: country, onChange })}
    >
      <Text style={styles.code}>+{country.phoneAreaCode}</Text>
      <Icon name="arrowDownSolid" size={12} color={String(styles.code.color)} />
      <View style={styles.line} />
    </TouchableOpacity>
  );
}

interface Props {
  accountCode: AccountCode;
  /** Name of the account: an email address, or a phone number with "+" and the area code. */
  value: string;
  onValueChanged: (value: string) => void;
  /** Called with the country of the phone number. */
  onCountryChanged?: (country: CountryInfo) => void;
  error?: string;
  inputProps?: TextInputProps;
  style?: ViewStyle;
  ref?: Ref<CustomInputHandle>;
}

/**
 * Keyboard and autofill hints for each kind of account. The record type makes the compiler ask for
 * an entry when a kind is added.
 */
const KEYBOARDS: Record<AccountCode, TextInputProps> = {
  [AccountCode.EMAIL]: { inputMode: 'email', autoComplete: 'username' },
  [AccountCode.PHONE_NUMBER]: { inputMode: 'tel', autoComplete: 'tel' },
};

/** Field for the email address or phone number of an account. */
export function AccountInput({ accountCode, value, onValueChanged, error, inputProps, style, ref, ...props }: Props) {
  const $st = useStr();
  // Starts with the United States and changes through the area code page; the value passed in
  // doesn't set it.
  const [country, setCountry] = useState(USAPhoneConfig);
  const isPhone = accountCode === AccountCode.PHONE_NUMBER;
  const { phoneAreaCode } = country;
  const shown = shownAccount(accountCode, value, phoneAreaCode);
  useEffect(initIPLocaleData, []);
  // The new country's code is passed on directly, because the state set here doesn't show until
  // the next render. With "+12025550187" the visible text is "2025550187", and choosing code 44
  // reports "+442025550187".
  const changeCountry = (next: CountryInfo) => {
    setCountry(next);
    props.onCountryChanged?.(next);
    onValueChanged(accountName(accountCode, shown, next.phoneAreaCode));
  };
  return (
    <FormField
      ref={ref}
      label={$st(isPhone ? 'input_place_holder_phone' : 'input_place_holder_email')}
      value={shown}
      error={error}
      clean={(text) => shownAccount(accountCode, text, phoneAreaCode)}
      onTextChanged={(text) => onValueChanged(accountName(accountCode, text, phoneAreaCode))}
      prefix={
        isPhone
          ? { view: <AreaCode country={country} onChange={changeCountry} />, width: prefixWidth(phoneAreaCode) }
          : undefined
      }
      inputProps={{
        testID: verificationIds.account,
        autoCorrect: false,
        autoCapitalize: 'none',
        ...KEYBOARDS[accountCode],
        ...inputProps,
      }}
      style={style}
    />
  );
}
