/*
 * Draws a question with a title, a scrolling middle part and a row of buttons, and leaves every
 * decision to the callbacks of its owner. The tick is the only state kept here. A button press
 * doesn't pass it on, so an owner that needs it has to remember what `onCheckStateChanged` last
 * reported.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ButtonRow } from '../buttons/ButtonRow';
import type { LabelButtonProps } from '../buttons/LabelButton';
import { overlayIds } from '../overlays/testIds';
import { Text } from '../text/Text';
import { Checkbox } from './Checkbox';
import { SheetScrollView } from './DragArea';
import { SheetTitle } from './SheetTitle';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 20, paddingBottom: AppConstants.bottomOffset },
    text: { paddingHorizontal: 4, fontSize: 15, lineHeight: 24, color: theme.colorTextAccent },
    centered: { textAlign: 'center' },
    tick: { marginTop: 20, marginBottom: 12, paddingHorizontal: 4 },
    centeredTick: { alignSelf: 'center' },
    tickText: { fontSize: 13 },
    buttons: { paddingTop: 20 },
  });

export interface ConfirmationTexts {
  title?: ReactNode;
  /** A text is drawn as a paragraph, an element as it is. */
  content?: ReactNode;
  cancelTitle?: string;
  confirmTitle?: string;
  /** Shows one button only, when there is nothing to decide. A question that answers by a stream then answers "0". */
  singleButton?: boolean;
}

interface Props extends ConfirmationTexts {
  centered?: boolean;
  /**
   * The tick box appears whenever this is defined, so even an empty text draws one.
   */
  checkBoxText?: string;
  onCheckStateChanged?: (ticked: boolean) => void;
  onCancel: () => void;
  onConfirm: () => void;
}

function Buttons({ cancelTitle, confirmTitle, singleButton, onCancel, onConfirm }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A single button takes its text from `confirmTitle` but calls `onCancel`; `cancelTitle` and
  // `onConfirm` are then unused. With `confirmTitle` "Done" and `cancelTitle` "Back", the user
  // sees "Done", and `CommonAlertSheet` emits "0". The translated texts only replace a missing
  // title, not an empty one.
  const buttons: LabelButtonProps[] = singleButton
    ? [{ type: 'primary', text: confirmTitle ?? $st('grid_dialog_button_no'), onPress: onCancel }]
    : [
        { text: cancelTitle ?? $st('grid_dialog_button_no'), onPress: onCancel },
        { text: confirmTitle ?? $st('button_ok'), onPress: onConfirm },
      ];
  return <ButtonRow buttons={buttons} style={styles.buttons} />;
}

/** Content of every confirmation in a sheet: title, text, tick box and buttons. */
export function ConfirmationBody(props: Props) {
  const { title, content, centered = false, checkBoxText, onCheckStateChanged } = props;
  const styles = useStyle(createStyles);
  // Starts unticked without a report to the owner, who must take it as false until the first
  // change.
  const [ticked, setTicked] = useState(false);
  // Title and buttons stand outside the scroll view, so a long text scrolls between them.
  return (
    <View style={styles.body}>
      <SheetTitle title={title} />
      <SheetScrollView fits>
        {typeof content === 'string' ? (
          <Text style={[styles.text, centered && styles.centered]}>{content}</Text>
        ) : (
          content
        )}
        {checkBoxText !== undefined && (
          <Checkbox
            checked={ticked}
            text={checkBoxText}
            testID={overlayIds.tick}
            style={[styles.tick, centered && styles.centeredTick]}
            textStyle={styles.tickText}
            onChange={(next) => {
              // `Checkbox` shows only what it is given, so without this state a press would leave
              // the box as it was.
              setTicked(next);
              onCheckStateChanged?.(next);
            }}
          />
        )}
      </SheetScrollView>
      <Buttons {...props} />
    </View>
  );
}
