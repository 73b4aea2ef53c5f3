/*
 * Wraps the common form field for passwords: the text belongs to the parent, while whether it is
 * hidden is kept here. The eye button in the suffix flips that state, which changes the field's
 * secure entry, the icon and the button's spoken label together. Error, style and ref pass through
 * to the field untouched.
 */
import { type Ref, useState } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTheme } from '@/core/theme/useTheme';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import { FormField } from '@/ui/inputs/FormField';
import { keepFocus } from '@/ui/inputs/keepFocus';
import type { TextInputProps } from '@/ui/inputs/TextInput';
import { verificationIds } from '../testIds';

const styles = StyleSheet.create({
  eye: { width: 44, height: '100%', alignItems: 'center', justifyContent: 'center' },
});

interface Props {
  value: string;
  /**
   * Gets the whole text after a change, not just the part that was typed.
   */
  onValueChange: (text: string) => void;
  placeholder: string;
  /** The user makes up a new password, instead of entering the one that they have. */
  isNew?: boolean;
  error?: string;
  /**
   * Spread after the defaults, so a caller can replace the test ID or the autofill hint.
   */
  inputProps?: TextInputProps;
  style?: ViewStyle;
  ref?: Ref<CustomInputHandle>;
}

/** Field for a password, with a button that shows its text. */
export function PasswordInput({ value, onValueChange, placeholder, isNew = false, inputProps, ...props }: Props) {
  const theme = useTheme();
  const $st = useStr();
  // Starts hidden on each mount, so a page opened again doesn't show the password.
  const [isHidden, setHidden] = useState(true);
  return (
    <FormField
      {...props}
      label={placeholder}
      value={value}
      onTextChanged={onValueChange}
      secureTextEntry={isHidden}
      inputProps={{
        testID: verificationIds.password,
        autoCorrect: false,
        autoCapitalize: 'none',
        autoComplete: isNew ? 'new-password' : 'current-password',
        ...inputProps,
      }}
      renderSuffixView={() => (
        <TouchableOpacity
          {...keepFocus}
          testID={verificationIds.showPassword}
          accessibilityLabel={$st(isHidden ? 'show_password' : 'hide_password')}
          style={styles.eye}
          onPress={() => setHidden(!isHidden)}
        >
          <Icon name={isHidden ? 'eyeOff' : 'eye'} size={20} color={theme.accentSub} />
        </TouchableOpacity>
      )}
    />
  );
}
