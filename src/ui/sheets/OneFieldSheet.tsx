import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { ButtonRow } from '../buttons/ButtonRow';
import { CustomInput } from '../inputs/CustomInput';
import type { TextInputProps } from '../inputs/TextInput';

const styles = StyleSheet.create({
  // The label stands on the upper border.
  field: { marginTop: 8 },
  buttons: { marginTop: 24, marginBottom: 14 },
});

interface Props {
  label: string;
  value: string;
  onChange: (text: string) => void;
  /** Of the field: its test id, and what it takes. */
  inputProps: TextInputProps;
  /** What the button does. The key of the keyboard does it too. */
  action: { text: string; testID: string; loading: boolean; run: () => void };
  onClose: () => void;
  /** Below the field. */
  children?: ReactNode;
}

/** What a sheet holds that asks for one short text. */
export function OneFieldSheet({ label, value, onChange, inputProps, action, onClose, children }: Props) {
  const $st = useStr();
  const { run, ...button } = action;
  return (
    <View>
      <CustomInput
        label={label}
        value={value}
        style={styles.field}
        onTextChanged={onChange}
        inputProps={{ autoFocus: true, returnKeyType: 'done', onSubmitEditing: run, ...inputProps }}
      />
      {children}
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: $st('trade_cancel'), onPress: onClose },
          { ...button, onPress: run },
        ]}
      />
    </View>
  );
}
