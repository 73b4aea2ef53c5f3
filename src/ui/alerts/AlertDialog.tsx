import { type ReactNode, useId } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useSingleTap } from '../buttons/useSingleTap';
import { noOutline } from '../layout/noOutline';
import { CenterPanel } from '../overlays/CenterPanel';
import { overlayIds } from '../overlays/testIds';
import { Text } from '../text/Text';

export interface AlertAction {
  name: string;
  callBack: () => void;
  disable?: boolean;
  color?: string;
}

interface Props {
  title?: ReactNode;
  /** A text becomes a paragraph; an element stays as it is. */
  content?: ReactNode;
  /** One or two: more than two buttons in a row can't be told apart in a hurry, so they aren't drawn. */
  actions: readonly AlertAction[];
  hideActions?: boolean;
  /** The back button; with `dismissAble` also a tap beside the dialog. */
  onCancel?: () => void;
  dismissAble?: boolean;
}

const { isIos } = AppConstants;
const textAlign = isIos ? 'center' : 'left';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      flexShrink: 1,
      paddingTop: 20,
      borderRadius: 12,
      overflow: 'hidden',
      backgroundColor: theme.dialog,
      ...noOutline,
    },
    title: { marginHorizontal: 20, marginBottom: 8, fontSize: 18, lineHeight: 25, fontWeight: '700', textAlign },
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub, textAlign },
    content: { flexGrow: 0, flexShrink: 1 },
    inset: { paddingHorizontal: 20, paddingBottom: 12 },
    actions: isIos
      ? { flexDirection: 'row', borderTopWidth: 1, borderColor: theme.separator }
      : { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', paddingHorizontal: 8, paddingBottom: 8 },
    action: {
      minWidth: 64,
      minHeight: 48,
      paddingHorizontal: 12,
      alignItems: 'center',
      justifyContent: 'center',
      ...(isIos ? { flex: 1 } : { borderRadius: 8 }),
    },
    second: isIos ? { borderLeftWidth: 1, borderColor: theme.separator } : {},
    pressed: { backgroundColor: theme.divider },
    name: { fontSize: 15, fontWeight: '500', textAlign: 'center' },
    titleColor: { color: theme.accent },
    leave: { color: theme.accentSub },
    go: { color: theme.primary },
    disabled: { color: theme.secondary },
  });

interface ActionProps extends AlertAction {
  position: number;
  isLast: boolean;
}

function Action({ name, callBack, disable = false, color, position, isLast }: ActionProps) {
  const styles = useStyle(createStyles);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ disabled: disable }}
      disabled={disable}
      testID={overlayIds.action(position)}
      style={({ pressed }) => [styles.action, position > 0 && styles.second, pressed && styles.pressed]}
      onPress={useSingleTap(callBack)}
    >
      <Text
        style={[
          styles.name,
          isLast ? styles.go : styles.leave,
          color !== undefined && { color },
          disable && styles.disabled,
        ]}
      >
        {name}
      </Text>
    </Pressable>
  );
}

function Actions({ actions }: { actions: readonly AlertAction[] }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.actions}>
      {actions.map((action, position) => (
        <Action key={action.name} {...action} position={position} isLast={position === actions.length - 1} />
      ))}
    </View>
  );
}

/** The centred dialog of every alert. Open one with `NormalAlert`, `ZorvikBasicAlert` and their like. */
export function AlertDialog({ title, content, actions, hideActions, onCancel, dismissAble = false }: Props) {
  const styles = useStyle(createStyles);
  const titleId = useId();
  const hasActions = !hideActions && actions.length > 0 && actions.length < 3;
  return (
    <CenterPanel onDismiss={onCancel} closesByTap={dismissAble}>
      <View
        role="alertdialog"
        aria-modal
        accessibilityViewIsModal
        aria-labelledby={titleId}
        tabIndex={-1}
        testID={overlayIds.dialog}
        style={styles.card}
      >
        {title !== undefined && title !== '' && (
          <Text role="heading" nativeID={titleId} style={[styles.title, styles.titleColor]}>
            {title}
          </Text>
        )}
        <ScrollView style={styles.content} contentContainerStyle={styles.inset} keyboardShouldPersistTaps="handled">
          {typeof content === 'string' ? <Text style={styles.text}>{content}</Text> : content}
        </ScrollView>
        {hasActions && <Actions actions={actions} />}
      </View>
    </CenterPanel>
  );
}
