/*
 * Draws the body of a decision sheet: a scrolling part with title, text or custom content and an
 * optional tick box, and a row of buttons that stays below the scroll area. The button list is
 * worked out from the props on each render and then mapped to the shape that `ButtonRow` takes.
 * The tick is held inside its own small component and reaches the caller through `onCheckChange`
 * alone. Nothing here closes the sheet or holds back a button until the box is ticked, so both are
 * up to the caller.
 */
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ButtonRow } from '../buttons/ButtonRow';
import { PButtonType } from '../buttons/LabelButton';
import { Picture, type PictureSource } from '../icons/Icon';
import { overlayIds } from '../overlays/testIds';
import { Text } from '../text/Text';
import { Checkbox } from './Checkbox';
import { SheetScrollView } from './DragArea';
import { SheetTitle } from './SheetTitle';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 20 },
    content: { marginTop: 4 },
    desc: { fontSize: 14, lineHeight: 20, color: theme.c_292C33_FFFFFF },
    tick: { marginTop: 24, marginBottom: 12 },
    buttons: { marginTop: 29, marginBottom: AppConstants.bottomOffset },
  });

export interface BottomButton {
  key: string;
  text?: string;
  onPress?: () => void;
  type?: 'primary';
  imageProps?: { source: PictureSource };
  style?: StyleProp<ViewStyle>;
}

interface Props {
  /**
   * Drawn when `content` is null or undefined. Any other `content` wins, even if both are given.
   */
  title?: string;
  desc?: string;
  /** Content instead of the text `desc`. */
  content?: ReactNode;
  /**
   * Read once, when the tick box mounts. A later change of this value doesn't move the tick.
   */
  initChecked?: boolean;
  /**
   * The tick box exists as long as this is defined. If it goes back to undefined, the box unmounts
   * and its tick is lost.
   */
  checkText?: string;
  onCheckChange?: (ticked: boolean) => void;
  cancelText?: string;
  confirmText?: string;
  onCancel?: () => void;
  onConfirm?: () => void;
  /** Buttons instead of "cancel" and "confirm". */
  bottomButtons?: readonly BottomButton[];
}

function buttonsOf({ bottomButtons, cancelText, confirmText, onCancel, onConfirm }: Props): readonly BottomButton[] {
  // An empty array counts as given too, so `[]` yields a sheet without buttons and not the default
  // pair.
  if (bottomButtons) return bottomButtons;
  const buttons: BottomButton[] = [];
  // A text or a callback is enough to get the button. With `onCancel` alone it is drawn without a
  // text from here, and with `cancelText` alone a press does nothing. An empty text counts as
  // absent.
  if (cancelText || onCancel) buttons.push({ key: 'cancel', text: cancelText, onPress: onCancel });
  if (confirmText || onConfirm)
    buttons.push({ key: 'confirm', text: confirmText, onPress: onConfirm, type: 'primary' });
  return buttons;
}

function Tick({ initChecked = false, checkText, onCheckChange }: Props) {
  const styles = useStyle(createStyles);
  const [ticked, setTicked] = useState(initChecked);
  return (
    <Checkbox
      checked={ticked}
      text={checkText}
      testID={overlayIds.tick}
      style={styles.tick}
      onChange={(next) => {
        setTicked(next);
        onCheckChange?.(next);
      }}
    />
  );
}

/**
 * Content of a sheet that explains something and asks for a decision. The callbacks of the buttons must close the
 * sheet.
 */
export function GeneralSheetView(props: Props) {
  const { title, desc, content, checkText } = props;
  const styles = useStyle(createStyles);
  return (
    <View style={styles.body}>
      <SheetScrollView fits showsVerticalScrollIndicator={false}>
        {title !== undefined && <SheetTitle title={title} />}
        <View style={styles.content}>{content ?? <Text style={styles.desc}>{desc}</Text>}</View>
        {checkText !== undefined && <Tick {...props} />}
      </SheetScrollView>
      <ButtonRow
        style={styles.buttons}
        buttons={buttonsOf(props).map(({ imageProps, type = PButtonType.cancelV2, text, onPress, style }) => ({
          text,
          type,
          style,
          onPress,
          // The picture goes on the left side only. For the right side, or without `imageProps`,
          // the result is false or undefined, which React draws as nothing.
          renderSide: (side) => side === 'left' && imageProps && <Picture size={20} {...imageProps} />,
        }))}
      />
    </View>
  );
}
