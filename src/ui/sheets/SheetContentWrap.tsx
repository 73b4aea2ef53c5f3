/*
 * Lays out a sheet with a scrolling part for title, content, tick box and link, and a fixed footer
 * for the buttons. The type of `content` decides how it is drawn: a string becomes a styled
 * paragraph with an optional tick box, and an element is placed as it is. Which button texts are
 * given decides the footer: a close button, a lone confirm button, or cancel and confirm together.
 * The callbacks are passed straight to the controls, so the caller has to close the sheet in them.
 */
import { type ReactElement, useState } from 'react';
import { type ScrollViewProps, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { PButton } from '../buttons/PButton';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Icon } from '../icons/Icon';
import { UiConstants } from '../layout/UiConstants';
import { overlayIds } from '../overlays/testIds';
import { Text } from '../text/Text';
import { Checkbox } from './Checkbox';
import { SheetScrollView } from './DragArea';
import { SheetTitle } from './SheetTitle';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1, backgroundColor: theme.c_FFFFFF_17191C },
    scrolled: { paddingHorizontal: 28, paddingBottom: 40 },
    text: { flexShrink: 1, fontSize: 14, lineHeight: 19, color: theme.colorTextAccent },
    tick: { marginTop: 20 },
    link: { alignSelf: 'flex-start', flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 24 },
    linkText: { fontSize: 14, color: theme.zorvik },
    footer: { paddingHorizontal: 28, alignItems: 'center' },
    row: { width: '100%', flexDirection: 'row', gap: 20 },
    column: { width: '100%', gap: 15 },
    share: { flex: 1, width: 'auto' },
    alone: { width: 0.4 * UiConstants.screenWidth, minWidth: 153 },
  });

interface Props {
  title?: string;
  /**
   * `contentStyle` and the tick box props apply only when this is a string. An element has to
   * bring its own style and tick box.
   */
  content?: string | ReactElement;
  contentStyle?: StyleProp<ViewStyle>;
  /** Shows a tick box below the text, labelled with `checkContent`. */
  showCheckbox?: boolean;
  checkContent?: string;
  /**
   * Reports changes only. The box starts unticked and sends no first call, so the caller should
   * begin with false.
   */
  onCheckedChanged?: (checked: boolean) => void;
  cancelButton?: string;
  onCancel?: () => void;
  cancelButtonStyle?: StyleProp<ViewStyle>;
  cancelButtonTextStyle?: StyleProp<TextStyle>;
  confirmButton?: string;
  onConfirm?: () => void;
  /**
   * Not linked to the tick box. A caller that wants the tick to be required has to set this from
   * `onCheckedChanged`.
   */
  confirmDisabled?: boolean;
  onConfirmLoading?: boolean;
  confirmButtonStyle?: StyleProp<ViewStyle>;
  confirmButtonTextStyle?: StyleProp<TextStyle>;
  /**
   * Used only by the close button, which appears when there is no `confirmButton`. It isn't called
   * after confirm or cancel.
   */
  onClose?: () => void;
  urlLinkTitle?: string;
  onLinkPress?: () => void;
  /**
   * Matters only when both buttons are shown side by side or stacked, and for whether a lone
   * confirm button gets `block`. The default is 'row'.
   */
  buttonDirection?: 'row' | 'column';
  keyboardShouldPersistTaps?: ScrollViewProps['keyboardShouldPersistTaps'];
  contentContainerStyle?: StyleProp<ViewStyle>;
}

function Paragraph({ content, contentStyle, showCheckbox, checkContent, onCheckedChanged }: Props) {
  const styles = useStyle(createStyles);
  // Kept here so that the box responds by itself. The tick is lost when the paragraph unmounts,
  // for example when `content` changes from a string to an element.
  const [ticked, setTicked] = useState(false);
  return (
    <View style={contentStyle}>
      <Text style={styles.text}>{content}</Text>
      {showCheckbox && (
        <Checkbox
          checked={ticked}
          text={checkContent}
          testID={overlayIds.tick}
          style={styles.tick}
          onChange={(next) => {
            setTicked(next);
            onCheckedChanged?.(next);
          }}
        />
      )}
    </View>
  );
}

function Buttons(props: Props) {
  const { cancelButton, confirmButton, buttonDirection = 'row' } = props;
  const styles = useStyle(createStyles);
  // Without a confirm text, a `cancelButton` is ignored and the close button stands alone.
  if (!confirmButton) return <PButton type="close" testID={overlayIds.action(0)} onPress={props.onClose} />;
  const isRow = buttonDirection === 'row';
  // In a row both buttons take `flex: 1` and so share the width equally. In a column they get no
  // shape from here and rely on `block`.
  const shape = isRow ? styles.share : undefined;
  // A function, because the same button is needed in two widths: alone, or beside cancel. Its test
  // id follows its position, 0 when alone and 1 after cancel. The caller's style comes last in the
  // array and so overrides the shape.
  const confirm = (style: StyleProp<ViewStyle>) => (
    <PButton
      type="primary"
      text={confirmButton}
      block={!isRow}
      testID={overlayIds.action(cancelButton ? 1 : 0)}
      disabled={props.confirmDisabled}
      loading={props.onConfirmLoading}
      style={[style, props.confirmButtonStyle]}
      textStyle={props.confirmButtonTextStyle}
      onPress={props.onConfirm}
    />
  );
  // The lone button is 40% of the screen width but at least 153: a width of 360 gives 144, so 153
  // applies, and a width of 400 gives 160.
  if (!cancelButton) return confirm(styles.alone);
  return (
    <View style={isRow ? styles.row : styles.column}>
      <PButton
        type="cancelV2"
        text={cancelButton}
        block={!isRow}
        testID={overlayIds.action(0)}
        style={[shape, props.cancelButtonStyle]}
        textStyle={props.cancelButtonTextStyle}
        onPress={props.onCancel}
      />
      {confirm(shape)}
    </View>
  );
}

/** The standard content of a sheet: a title, the content itself, and buttons at the bottom. */
export function SheetContentWrap(props: Props) {
  const { title, content, urlLinkTitle } = props;
  const styles = useStyle(createStyles);
  // Keeps the footer clear of the system area at the bottom edge. An inset of 34 gives a padding
  // of 54, and an inset of 0 still leaves 20.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={styles.body}>
      <SheetScrollView
        fits
        contentContainerStyle={[styles.scrolled, props.contentContainerStyle]}
        keyboardShouldPersistTaps={props.keyboardShouldPersistTaps ?? 'never'}
      >
        {title !== undefined && <SheetTitle title={title} />}
        {typeof content === 'string' ? <Paragraph {...props} /> : content}
        {urlLinkTitle && (
          <TouchableOpacity accessibilityRole="link" hitSlop={12} style={styles.link} onPress={props.onLinkPress}>
            <Text style={styles.linkText}>{urlLinkTitle}</Text>
            <Icon name="openLink" size={15} color={String(styles.linkText.color)} />
          </TouchableOpacity>
        )}
      </SheetScrollView>
      <View style={[styles.footer, { paddingBottom: bottom + 20 }]}>
        <Buttons {...props} />
      </View>
    </View>
  );
}
