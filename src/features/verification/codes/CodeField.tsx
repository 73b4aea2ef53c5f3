/*
 * Draws the field in which a one-time code is typed, and the small text button that can stand at
 * its end. The field keeps no code itself: the caller passes `value` in and gets changes through
 * `setValue`, with `codeIn` as the input's cleaner, which keeps at most the first six digits. The
 * caller also supplies the suffix, so the same field serves codes that are sent and codes from an
 * authenticator.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { VerifyType } from '@/lib/account/verifyVocabulary';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import { FormField } from '@/ui/inputs/FormField';
import { keepFocus } from '@/ui/inputs/keepFocus';
import type { TextInputProps } from '@/ui/inputs/TextInput';
import { Spinner } from '@/ui/loading/Spinner';
import { Text } from '@/ui/text/Text';
import { codeIn } from '../accountText';
import { verificationIds } from '../testIds';

/** Kinds of codes that a page can ask for. */
export type AskedCode = 'sms_code' | 'email_code' | 'verify_otp';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    button: { height: '100%', paddingHorizontal: 15, flexDirection: 'row', alignItems: 'center', gap: 6 },
    label: { fontSize: 13, fontWeight: '500', color: theme.zorvik },
    dim: { color: theme.secondary },
    code: { fontSize: 18, letterSpacing: 3 },
  });

interface ButtonProps {
  text: string;
  onPress: () => void;
  disabled?: boolean;
  /**
   * Shows a spinner before the text and is reported to assistive technology, but doesn't block
   * presses. A caller that wants that must set `disabled` as well.
   */
  isBusy?: boolean;
  testID: string;
}

/** Button with a short word, at the end of a code's field. */
export function FieldButton({ text, onPress, disabled = false, isBusy = false, testID }: ButtonProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <TouchableOpacity
      {...keepFocus}
      testID={testID}
      accessibilityState={{ disabled, busy: isBusy }}
      disabled={disabled}
      style={styles.button}
      onPress={onPress}
    >
      {isBusy && <Spinner size={14} color={theme.secondary} />}
      <Text style={[styles.label, disabled && styles.dim]}>{text}</Text>
    </TouchableOpacity>
  );
}

export interface CodeFieldProps {
  verifyType: AskedCode;
  /**
   * While this is empty, the large, widely spaced code style is left off.
   */
  value: string;
  setValue: (code: string) => void;
  error?: string;
  /** Hint below the field; an error takes its place. */
  hint?: string;
  /**
   * Spread last over the field's own input settings, so a caller that passes `testID`,
   * `inputMode`, `autoComplete` or `style` replaces the one set here instead of adding to it.
   */
  inputProps?: TextInputProps;
  ref?: Ref<CustomInputHandle>;
}

/**
 * Message keys by kind of code. `as const` keeps them as literals, and the lookup by `verifyType`
 * compiles only while each `AskedCode` has an entry, so a new kind needs its label here.
 */
const LABELS = {
  sms_code: 'verify_code_phone_tips',
  email_code: 'verify_code_email_tips',
  verify_otp: 'google_authenticator_tips_input',
} as const;

/** Field for a code of six digits, however they are pasted. */
export function CodeField({
  verifyType,
  value,
  setValue,
  error,
  hint,
  inputProps,
  suffix,
  ref,
}: CodeFieldProps & { suffix: ReactNode }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  return (
    <View>
      <FormField
        ref={ref}
        label={$st(LABELS[verifyType])}
        value={value}
        error={error}
        hint={hint}
        clean={codeIn}
        onTextChanged={setValue}
        inputProps={{
          testID: verificationIds.code(verifyType),
          inputMode: 'numeric',
          autoComplete: verifyType === VerifyType.sms_code ? 'one-time-code' : 'off',
          style: value ? styles.code : undefined,
          ...inputProps,
        }}
        renderSuffixView={() => suffix}
      />
    </View>
  );
}
