import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { overlayIds } from '../overlays/testIds';
import { Checkbox } from '../sheets/Checkbox';
import { Text } from '../text/Text';
import { AlertDialog } from './AlertDialog';
import { askByAlert } from './showAlert';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub },
    row: { marginTop: 16, marginBottom: 8 },
    box: { width: 16 },
  });

interface Options {
  title?: ReactNode;
  content?: ReactNode;
  leftText: string;
  rightText: string;
  /** Statement that the user must tick before the right button works. */
  secondEnterText: string;
  /** Whether the right button works without the tick. */
  ignoreCheck?: boolean;
  /**
   * Work that begins at the right button, such as storing "don't ask again". A failure of this work changes nothing.
   */
  checkEffect?: (ticked: boolean) => Observable<unknown>;
}

interface Props extends Omit<Options, 'checkEffect'> {
  onAnswer: (confirmed: boolean, ticked: boolean) => void;
}

function SecondEnterDialog({ content, leftText, rightText, secondEnterText, ignoreCheck, title, onAnswer }: Props) {
  const styles = useStyle(createStyles);
  const [ticked, setTicked] = useState(false);
  const ready = ticked || ignoreCheck === true;
  return (
    <AlertDialog
      title={title}
      onCancel={() => onAnswer(false, ticked)}
      content={
        <View>
          {typeof content === 'string' ? <Text style={styles.text}>{content}</Text> : content}
          <Checkbox
            checked={ticked}
            text={secondEnterText}
            testID={overlayIds.tick}
            style={styles.row}
            iconStyle={styles.box}
            onChange={setTicked}
          />
        </View>
      }
      actions={[
        { name: leftText, callBack: () => onAnswer(false, ticked) },
        { name: rightText, disable: !ready, callBack: () => onAnswer(true, ticked) },
      ]}
    />
  );
}

/**
 * A question whose right button waits for a tick. Answers true for the right button, and false however else the alert
 * closes.
 */
export const SecondEnterAlert = ({ checkEffect, ...options }: Options): Observable<boolean> =>
  askByAlert('secondEnter', false, (answer) => (
    <SecondEnterDialog
      {...options}
      onAnswer={(confirmed, ticked) => {
        if (confirmed) checkEffect?.(ticked).subscribe({ error: () => {} });
        answer(confirmed);
      }}
    />
  ));
