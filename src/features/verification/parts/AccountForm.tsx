/*
 * Joins two tabs and one input into a form that keeps no state of its own. The field passed in
 * holds the kind of account, the text and the error. A tab press goes to field.choose, typing goes
 * to field.change, and the next render shows what the field then holds.
 */
import type { Ref } from 'react';
import { View } from 'react-native';
import { AccountCode } from '@/core/account/accountChecks';
import { useStr } from '@/core/i18n/useTranslators';
import type { CustomInputHandle } from '@/ui/inputs/CustomInput';
import type { TextInputProps } from '@/ui/inputs/TextInput';
import type { AccountField } from '../hooks/useAccountField';
import { verificationIds } from '../testIds';
import { AccountInput } from './AccountInput';
import { AccountTypeTabs } from './AccountTypeTabs';

/**
 * The tabs stand in this order, email first. The titles are translation keys, resolved on render.
 */
const KINDS = [
  { code: AccountCode.EMAIL, title: 'account_type_email' },
  { code: AccountCode.PHONE_NUMBER, title: 'account_type_phone' },
] as const;

interface Props {
  field: AccountField;
  /** While the form is sent, the kind of account can't change. */
  isSubmitting: boolean;
  inputProps?: TextInputProps;
  ref?: Ref<CustomInputHandle>;
}

/** Form that asks for an account by email address or phone number. */
export function AccountForm({ field, isSubmitting, inputProps, ref }: Props) {
  const $st = useStr();
  const tabs = KINDS.map(({ code, title }) => ({
    title: $st(title),
    active: field.code === code,
    testID: verificationIds.tab(code),
    action: () => {
      // The tab stays pressable while the form is sent, but the press then changes nothing.
      if (!isSubmitting) field.choose(code);
    },
  }));
  return (
    <View style={{ gap: 16 }}>
      <AccountTypeTabs dataSource={tabs} />
      <AccountInput
        ref={ref}
        accountCode={field.code}
        value={field.name}
        error={field.error}
        inputProps={inputProps}
        onValueChanged={field.change}
      />
    </View>
  );
}
