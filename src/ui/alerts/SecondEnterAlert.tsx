import { type ReactNode, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { Icon } from '../icons/Icon';
import { overlayIds } from '../overlays/testIds';
import { Text } from '../text/Text';
import { AlertDialog } from './AlertDialog';
import { askByAlert } from './showAlert';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub },
    row: { minHeight: 40, marginTop: 8, flexDirection: 'row', alignItems: 'center', gap: 8 },
    box: { width: 16, height: 16, borderRadius: 3, borderWidth: 1, borderColor: theme.colorAccent },
    ticked: { backgroundColor: theme.colorAccent },
    rowText: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.colorAccent },
  });

interface Options {
  title?: ReactNode;
  content?: ReactNode;
  leftText: string;
  rightText: string;
  /** What people confirm by their tick before the right button works. */
  secondEnterText: string;
  /** The right button works without the tick. */
  ignoreCheck?: boolean;
  /** Work that follows the right button, such as "don't ask again". Its failure changes nothing. */
  checkEffect?: (ticked: boolean) => Observable<unknown>;
}

interface Props extends Omit<Options, 'checkEffect'> {
  onAnswer: (confirmed: boolean, ticked: boolean) => void;
}

function SecondEnterDialog({ content, leftText, rightText, secondEnterText, ignoreCheck, title, onAnswer }: Props) {
  const theme = useTheme();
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
          <Pressable
            accessibilityRole="checkbox"
            accessibilityState={{ checked: ticked }}
            testID={overlayIds.tick}
            style={styles.row}
            onPress={() => setTicked(!ticked)}
          >
            <View style={[styles.box, ticked && styles.ticked]}>
              {ticked && <Icon name="check" size={14} color="#FFFFFF" />}
            </View>
            <Text style={styles.rowText}>{secondEnterText}</Text>
          </Pressable>
        </View>
      }
      actions={[
        { name: leftText, color: theme.colorTextAccent, callBack: () => onAnswer(false, ticked) },
        { name: rightText, color: theme.colorAccent, disable: !ready, callBack: () => onAnswer(true, ticked) },
      ]}
    />
  );
}

/** A question whose right button waits for a tick. Answers true for the right button, false for every other way. */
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
