import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { CustomInput } from '@/ui/inputs/CustomInput';
import { useChangeNickName } from '../hooks/useChangeNickName';
import { settingsIds } from '../testIds';

const LONGEST = 50;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    // The label stands on the upper border.
    field: { marginTop: 8 },
    buttons: { marginTop: 24, marginBottom: 14, flexDirection: 'row', gap: 16 },
    button: { flex: 1, width: 'auto' },
    cancel: { backgroundColor: theme.c_FFF1EA_26282C },
    cancelText: { color: theme.c_FF7028_FFFFFF },
  });

interface Props {
  /** Empty for people without one. */
  nickname: string;
  onClose: () => void;
}

export function ChangeNameSheet({ nickname, onClose }: Props) {
  const styles = useStyle(createStyles);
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
      <View style={styles.buttons}>
        <PButton
          type="cancelV2"
          text={$st('trade_cancel')}
          style={[styles.button, styles.cancel]}
          textStyle={styles.cancelText}
          onPress={onClose}
        />
        <PButton
          type="primary"
          text={$st('trade_enter')}
          testID={settingsIds.saveNickname}
          loading={isChanging}
          style={styles.button}
          onPress={save}
        />
      </View>
    </View>
  );
}
