import { type ReactNode, useCallback } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { PButton } from '../buttons/PButton';
import { overlayIds } from '../overlays/testIds';
import { SheetScrollView } from './DragArea';
import { SheetTitle } from './SheetTitle';
import { StackBottomSheetType, useAppSheet } from './StackBottomSheet';

const styles = StyleSheet.create({
  body: { flexGrow: 1, flexShrink: 1, paddingBottom: 16, paddingHorizontal: 30 },
  head: { paddingVertical: 16 },
  footer: { paddingTop: 16, paddingBottom: 30 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 20 },
  share: { flex: 1 },
  close: { alignSelf: 'center' },
});

interface SheetHandle {
  onClose: () => void;
}

type Press = (sheet: SheetHandle) => void;

interface SheetOptions {
  title?: ReactNode;
  getContent: (sheet: SheetHandle) => ReactNode;
  /** Content instead of the buttons. */
  footer?: ReactNode;
  /**
   * Action of the "OK" button. `onCancel` and `onClose` have buttons too; an action that isn't given has none. No
   * button closes the sheet by itself. When the user leaves by a drag, a tap or the back button, `onCancel` is called,
   * or else `onClose`.
   */
  onOk?: Press;
  onCancel?: Press;
  onClose?: Press;
  okText?: string;
  cancelText?: string;
  containerStyle?: StyleProp<ViewStyle>;
  /** Largest height, for a list that scrolls by itself. Other sheets end where their content ends. */
  height?: number;
}

function Buttons({ sheet, onOk, onCancel, onClose, ...look }: SheetOptions & { sheet: SheetHandle }) {
  const $st = useStr();
  const share = [onOk, onCancel, onClose].filter(Boolean).length > 1 && styles.share;
  return (
    <View style={styles.buttons}>
      {onClose && <PButton type="close" style={styles.close} onPress={() => onClose(sheet)} />}
      {onCancel && (
        <PButton
          type="cancelV2"
          text={look.cancelText ?? $st('button_cancel')}
          style={share}
          testID={overlayIds.action(0)}
          onPress={() => onCancel(sheet)}
        />
      )}
      {onOk && (
        <PButton
          type="primary"
          text={look.okText ?? $st('button_ok')}
          style={share}
          testID={overlayIds.action(1)}
          onPress={() => onOk(sheet)}
        />
      )}
    </View>
  );
}

function SheetWithUI({ sheet, ...options }: SheetOptions & { sheet: SheetHandle }) {
  const { title, getContent, footer, onOk, onCancel, onClose, containerStyle } = options;
  const hasButtons = Boolean(onOk ?? onCancel ?? onClose);
  return (
    <View style={[styles.body, containerStyle]}>
      {typeof title === 'string' ? <SheetTitle title={title} /> : title && <View style={styles.head}>{title}</View>}
      <SheetScrollView fits>{getContent(sheet)}</SheetScrollView>
      {(footer || hasButtons) && <View style={styles.footer}>{footer ?? <Buttons {...options} sheet={sheet} />}</View>}
    </View>
  );
}

/** Opens the app sheet with a title, a content and up to three buttons. */
export function useSheetWithUI() {
  const appSheet = useAppSheet();
  const open = useCallback(
    (options: SheetOptions): SheetHandle => {
      const sheet = { onClose: appSheet.dismissAll };
      const snapPoints = options.height === undefined ? [] : [options.height];
      const leave = options.onCancel ?? options.onClose;
      const body = <SheetWithUI {...options} sheet={sheet} />;
      appSheet.present(StackBottomSheetType.custom, body, snapPoints, {}, (byHand) => {
        if (byHand) leave?.(sheet);
      });
      return sheet;
    },
    [appSheet],
  );
  return { open };
}
