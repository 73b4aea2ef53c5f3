import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { CodeKind } from '@/lib/account/verifyVocabulary';
import { Text } from '@/ui/text/Text';
import { useAccountPageStyles } from '../parts/useAccountPageStyles';
import { AuthenticatorField } from './AuthenticatorField';
import type { AskedCode, CodeFieldProps } from './CodeField';
import type { OwnCodeProps } from './SentCodeField';
import type { TypedCodes } from './useTypedCodes';

const styles = StyleSheet.create({ code: { gap: 16 } });

export interface CodeFormProps {
  kinds: readonly AskedCode[];
  typed: TypedCodes;
  /** What the codes confirm, in the service's words. */
  action: string;
  /** Addresses that get the codes, as the user may see them. */
  addresses: { phone?: string; email?: string };
  /** Name of the account as the user has typed it, if they aren't signed in. */
  account?: string;
  /** Draws the field for a code that is sent to the user. */
  renderSent: (props: OwnCodeProps) => ReactElement;
  onSubmit: () => void;
}

/** Form with a field for each code. The keyboard's "next" leads from one field to the next. */
export function CodeForm({ kinds, typed, action, addresses, account, renderSent, onSubmit }: CodeFormProps) {
  const pageStyles = useAccountPageStyles();
  const $st = useStr();

  const propsOf = (kind: AskedCode, next: AskedCode | undefined): Omit<CodeFieldProps, 'verifyType'> => ({
    value: typed.codes[kind] ?? '',
    error: typed.errors[kind],
    setValue: (code) => typed.type(kind, code),
    ref: (handle) => {
      typed.fields.current[kind] = handle;
    },
    inputProps: {
      returnKeyType: next ? 'next' : 'done',
      submitBehavior: 'submit',
      onSubmitEditing: () => (next ? typed.focus(next) : onSubmit()),
    },
  });
  const sent = (kind: CodeKind, props: Omit<CodeFieldProps, 'verifyType'>) =>
    renderSent({ ...props, verifyType: kind, action, changeCodeId: typed.changeCodeId });

  return kinds.map((kind, position) => {
    const props = propsOf(kind, kinds[position + 1]);
    const address = kind === 'sms_code' ? addresses.phone : addresses.email;
    return (
      <View key={kind} style={styles.code}>
        <Text style={pageStyles.textContent}>
          {kind === 'verify_otp'
            ? $st('withdraw_verify_google_title')
            : $st('withdraw_verify_account_title', { account: address })}
        </Text>
        {kind === 'verify_otp' ? (
          <AuthenticatorField {...props} action={action} account={account} />
        ) : (
          sent(kind, props)
        )}
      </View>
    );
  });
}
