import { type ReactNode, useId } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { ButtonRow } from '../buttons/ButtonRow';
import { CenterPanel } from '../overlays/CenterPanel';
import { overlayIds } from '../overlays/testIds';
import { CenterTitleText } from '../text/CenterTitleText';
import { Text } from '../text/Text';

export interface AlertAction {
  name: string;
  callBack: () => void;
  disable?: boolean;
}

interface Props {
  title?: ReactNode;
  /** A text is drawn as a paragraph, an element as it is. */
  content?: ReactNode;
  /** One or two buttons. If there are more, none is drawn: more than two in a row are hard to tell apart in a hurry. */
  actions: readonly AlertAction[];
  hideActions?: boolean;
  /** Called for the back button, and with `dismissAble` also for a tap beside the dialog. */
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
    },
    title: { marginHorizontal: 20, marginBottom: 8, textAlign },
    text: { fontSize: 14, lineHeight: 21, color: theme.accentSub, textAlign },
    content: { flexGrow: 0, flexShrink: 1 },
    inset: { paddingHorizontal: 20, paddingBottom: 12 },
    actions: { paddingTop: 8, paddingHorizontal: 20, paddingBottom: 20 },
  });

/** The centred dialog of every alert. Open one with `NormalAlert`, `ZorvikBasicAlert` or a function like them. */
export function AlertDialog({ title, content, actions, hideActions, onCancel, dismissAble = false }: Props) {
  const styles = useStyle(createStyles);
  const titleId = useId();
  const hasActions = !hideActions && actions.length > 0 && actions.length < 3;
  return (
    <CenterPanel onDismiss={onCancel} closesByTap={dismissAble} titleId={titleId} testID={overlayIds.dialog}>
      <View style={styles.card}>
        {title !== undefined && title !== '' && (
          <CenterTitleText nativeID={titleId} text={title} style={styles.title} />
        )}
        <ScrollView style={styles.content} contentContainerStyle={styles.inset} keyboardShouldPersistTaps="handled">
          {typeof content === 'string' ? <Text style={styles.text}>{content}</Text> : content}
        </ScrollView>
        {hasActions && (
          <ButtonRow
            style={styles.actions}
            buttons={actions.map(({ name, callBack, disable }, position) => ({
              text: name,
              type: position === actions.length - 1 ? 'primary' : 'cancelV2',
              disabled: disable,
              onPress: callBack,
            }))}
          />
        )}
      </View>
    </CenterPanel>
  );
}
