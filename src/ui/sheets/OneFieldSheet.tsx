import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { ButtonRow } from '../buttons/ButtonRow';
import { CustomInput } from '../inputs/CustomInput';
import type { TextInputProps } from '../inputs/TextInput';

const styles = StyleSheet.create({
  // Room for the label on the upper border.
  field: { marginTop: 8 },
  buttons: { marginTop: 24, marginBottom: 14 },
});

interface Props {
  label: string;
  value: string;
  onChange: (text: string) => void;
  /** Properties of the text field, such as its test id and keyboard. */
  inputProps: TextInputProps;
  /** The button and its action. The enter key of the keyboard does the same. */
  action: { text: string; testID: string; loading: boolean; run: () => void };
  onClose: () => void;
  /** Content below the field. */
  children?: ReactNode;
}

/** Content of a sheet that asks for one short text. */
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
