/*
 * Offers two ways to give a code without a camera: typing it or choosing a picture. The typed text
 * lives here until it is submitted by the keyboard or the button, and both hand the same trimmed
 * text to `onText`. Choosing a picture is left wholly to the caller.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { PButton } from '@/ui/buttons/PButton';
import { IconCircle } from '@/ui/icons/IconCircle';
import { CustomInput } from '@/ui/inputs/CustomInput';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { toolIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    panel: { flex: 1, padding: 24, paddingTop: 48, alignItems: 'center' },
    title: { marginTop: 20 },
    tip: { marginTop: 8, marginBottom: 28, fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accentSub },
    field: { alignSelf: 'stretch', marginBottom: 16 },
    button: { marginTop: 12 },
  });

interface Props {
  /**
   * Gets the text without spaces around it.
   */
  onText: (text: string) => void;
  onPicture: () => void;
}

/** Lets the user type a code or choose a picture of it, on devices without a camera that can be used. */
export function TypedCode({ onText, onPicture }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const [text, setText] = useState('');
  // The field keeps the raw text, so a space typed before the next word isn't taken away. Only the
  // trimmed copy is handed over: " abc " gives "abc", and spaces alone give an empty text, which
  // disables the button.
  const typed = text.trim();
  return (
    <View style={styles.panel}>
      <IconCircle name="qrCode" />
      <CenterTitleText text={$st('scan_no_camera_title')} style={styles.title} />
      <Text style={styles.tip}>{$st('scan_no_camera_tip')}</Text>
      <CustomInput
        label={$st('scan_text_label')}
        value={text}
        onTextChanged={setText}
        borderColor={theme.secondarySub}
        style={styles.field}
        inputProps={{
          testID: toolIds.scanText,
          autoCapitalize: 'none',
          autoCorrect: false,
          // The keyboard's key doesn't pass through the button, so its `disabled` has no effect
          // here and an empty text must be stopped separately.
          onSubmitEditing: () => typed && onText(typed),
        }}
      />
      <PButton
        block
        type="primary"
        testID={toolIds.scanUse}
        text={$st('scan_use_text')}
        disabled={!typed}
        onPress={() => onText(typed)}
      />
      <PButton
        block
        testID={toolIds.scanPicture}
        text={$st('scan_picture')}
        style={styles.button}
        onPress={onPicture}
      />
    </View>
  );
}
