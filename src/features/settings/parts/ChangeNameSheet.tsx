import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { CustomInput } from '@/ui/inputs/CustomInput';
import { useChangeNickName } from '../hooks/useChangeNickName';
import { settingsIds } from '../testIds';

const LONGEST = 50;

const styles = StyleSheet.create({
  // The label stands on the upper border.
  field: { marginTop: 8 },
  buttons: { marginTop: 24, marginBottom: 14 },
});

interface Props {
  /** Empty for people without one. */
  nickname: string;
  onClose: () => void;
}

export function ChangeNameSheet({ nickname, onClose }: Props) {
  const $st = useStr();
  const [text, setText] = useState(nickname);
  const [change, isChanging] = useChangeNickName();
  const save = () => change(text, onClose);
  return (
    <View>
      <CustomInput
        label={$st('change_name_input_hint')}
        value={text}
        style={styles.field}
        onTextChanged={setText}
        inputProps={{
          testID: settingsIds.nicknameField,
          maxLength: LONGEST,
          autoFocus: true,
          returnKeyType: 'done',
          onSubmitEditing: save,
        }}
      />
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: $st('trade_cancel'), onPress: onClose },
          { text: $st('button_save'), testID: settingsIds.saveNickname, loading: isChanging, onPress: save },
        ]}
      />
    </View>
  );
}
