/*
 * Asks for a text in a dialog and hands it back through an Observable. The dialog holds the draft
 * in its own state, so nothing reaches the caller while the user types; the right button sends the
 * draft, and the other ways out send undefined.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { Observable } from 'rxjs';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { TextInput } from '../inputs/TextInput';
import { overlayIds } from '../overlays/testIds';
import { AlertDialog } from './AlertDialog';
import { askByAlert } from './showAlert';

/**
 * The height is fixed, so a long text scrolls inside the field. Padding and border take 26 of the
 * 200, which leaves 174, or eight full lines of 20.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    field: {
      height: 200,
      marginVertical: 4,
      padding: 12,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: theme.secondarySub,
      fontSize: 14,
      lineHeight: 20,
      textAlignVertical: 'top',
      backgroundColor: theme.bgSub,
    },
  });

interface Options {
  title: string;
  maxLength?: number;
  defaultContent?: string;
  cancelName: string;
  okName: string;
}

interface Props extends Options {
  /**
   * Called without a text when the user leaves. An empty text is a real answer, so compare with
   * undefined instead of testing for truth.
   */
  onAnswer: (text?: string) => void;
}

function InputDialog({ title, maxLength, defaultContent = '', cancelName, okName, onAnswer }: Props) {
  const styles = useStyle(createStyles);
  // `defaultContent` counts only at the first drawing; a later change of it wouldn't replace what
  // was typed.
  const [text, setText] = useState(defaultContent);
  return (
    <AlertDialog
      title={title}
      onCancel={() => onAnswer()}
      content={
        <TextInput
          autoFocus
          multiline
          accessibilityLabel={title}
          testID={overlayIds.input}
          maxLength={maxLength}
          style={styles.field}
          value={text}
          onChangeText={setText}
        />
      }
      actions={[
        { name: cancelName, callBack: () => onAnswer() },
        { name: okName, callBack: () => onAnswer(text) },
      ]}
    />
  );
}

/** Asks for a text of several lines. Answers the text, which can be empty, or undefined when the user leaves. */
export const SingleInputAlert = (options: Options): Observable<string | undefined> =>
  askByAlert<string | undefined>('input', undefined, (answer) => <InputDialog {...options} onAnswer={answer} />);
