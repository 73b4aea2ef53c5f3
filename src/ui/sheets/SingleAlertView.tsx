import { type ReactElement, type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ButtonRow } from '../buttons/ButtonRow';
import { overlayIds } from '../overlays/testIds';
import { Text } from '../text/Text';
import { Checkbox } from './Checkbox';
import { SheetScrollView } from './DragArea';
import { SheetTitle } from './SheetTitle';
import { ShowRootSheet } from './ShowRootSheet';
import type { SnapPoint } from './sheetStops';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { flexGrow: 1, flexShrink: 1, paddingBottom: Math.max(54, AppConstants.bottomOffset) },
    banner: { flexGrow: 1, flexShrink: 1 },
    picture: { alignItems: 'center' },
    content: { marginBottom: 12 },
    inset: { paddingHorizontal: 30 },
    text: { fontSize: 14, lineHeight: 20, color: theme.c_292C33_FFFFFF },
    tick: { marginTop: 16, marginBottom: 12 },
    buttons: { paddingHorizontal: 24 },
  });

interface Dismissable {
  onDismiss: () => void;
}

export interface SheetAction {
  text: string;
  onPress?: () => void;
  /** Style of the button. `textStyle` is the one of its label. */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

interface Notice {
  title?: ReactNode;
  content?: ReactNode;
  /**
   * One or two buttons. Each one calls its `onPress` and closes the sheet. The first of two is the one that does
   * nothing.
   */
  actions: readonly SheetAction[];
}

interface ButtonsProps extends Dismissable {
  actions: readonly SheetAction[];
  secondDisabled?: boolean;
}

function Buttons({ actions, onDismiss, secondDisabled = false }: ButtonsProps) {
  const styles = useStyle(createStyles);
  const buttons = actions.slice(0, 2).map(({ onPress, ...look }, position) => ({
    ...look,
    disabled: position === 1 && secondDisabled,
    onPress: () => {
      onPress?.();
      onDismiss();
    },
  }));
  return <ButtonRow buttons={buttons} style={styles.buttons} />;
}

function Words({ content }: { content: ReactNode }) {
  const styles = useStyle(createStyles);
  return typeof content === 'string' ? <Text style={styles.text}>{content}</Text> : content;
}

/** Content of a notice with one or two buttons. */
export function SingleAlertView({ title, content, actions, onDismiss }: Notice & Dismissable) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.body}>
      <SheetTitle title={title} />
      <SheetScrollView fits style={styles.content} contentContainerStyle={styles.inset}>
        <Words content={content} />
      </SheetScrollView>
      <Buttons actions={actions} onDismiss={onDismiss} />
    </View>
  );
}

interface CheckNotice extends Notice {
  /** Text of a tick box. The second button waits for the tick. */
  checkTitle?: string;
}

export function SingleCheckView({ title, content, checkTitle, actions, onDismiss }: CheckNotice & Dismissable) {
  const styles = useStyle(createStyles);
  const [ticked, setTicked] = useState(checkTitle === undefined);
  return (
    <View style={styles.body}>
      <SheetTitle title={title} />
      <SheetScrollView fits style={styles.content} contentContainerStyle={styles.inset}>
        <Words content={content} />
        {checkTitle !== undefined && (
          <Checkbox
            checked={ticked}
            text={checkTitle}
            testID={overlayIds.tick}
            style={styles.tick}
            onChange={setTicked}
          />
        )}
      </SheetScrollView>
      <Buttons actions={actions} onDismiss={onDismiss} secondDisabled={!ticked} />
    </View>
  );
}

interface RootNotice extends Notice {
  snapPoints?: readonly SnapPoint[];
  dismissOnPanDown?: boolean;
}

/**
 * What happens when the user leaves without pressing a button: with two buttons, the action of the first one; with a
 * single button, nothing.
 */
const wayOut = (actions: readonly SheetAction[]) => (actions.length > 1 ? actions[0]?.onPress : undefined);

/** Shows a notice in a sheet above everything else. */
export const ShowRootSheetSingleAlert = ({ snapPoints, dismissOnPanDown, ...notice }: RootNotice) =>
  ShowRootSheet({
    snapPoints,
    dismissOnPanDown,
    onLeave: wayOut(notice.actions),
    content: (onDismiss) => <SingleAlertView {...notice} onDismiss={onDismiss} />,
  });

/** Shows a notice with a picture above it. */
export const ShowRootBannerAlert = ({
  img,
  snapPoints,
  dismissOnPanDown,
  ...notice
}: RootNotice & { img: ReactElement }) =>
  ShowRootSheet({
    snapPoints,
    dismissOnPanDown,
    onLeave: wayOut(notice.actions),
    content: (onDismiss) => (
      <BannerView img={img}>
        <SingleAlertView {...notice} onDismiss={onDismiss} />
      </BannerView>
    ),
  });

function BannerView({ img, children }: { img: ReactElement; children: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.banner}>
      <View style={styles.picture}>{img}</View>
      {children}
    </View>
  );
}

interface RootCheckNotice extends RootNotice, CheckNotice {
  /** Whether the back button closes the notice. False for a notice that blocks the app. */
  dismissOnBack?: boolean;
}

/** Shows a warning above everything else, whose second button waits for a tick. A drag doesn't close it. */
export const ShowRootSheetCheckAlert = ({
  snapPoints,
  dismissOnPanDown = false,
  dismissOnBack,
  ...notice
}: RootCheckNotice) =>
  ShowRootSheet({
    snapPoints,
    dismissOnPanDown,
    dismissOnBack,
    onLeave: wayOut(notice.actions),
    content: (onDismiss) => <SingleCheckView {...notice} onDismiss={onDismiss} />,
  });
