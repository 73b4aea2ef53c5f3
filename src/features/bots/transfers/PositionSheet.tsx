import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { toastBottom } from '@/ui/overlays/toast';
import { ActionSheetFooter } from '@/ui/sheets/ActionSheetFooter';
import { SheetScrollView } from '@/ui/sheets/DragArea';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Notes } from '@/ui/text/Notes';
import { Text } from '@/ui/text/Text';
import { AmountEntry, type useAmountEntry } from './AmountEntry';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    sheet: { flexGrow: 1, flexShrink: 1 },
    body: { paddingHorizontal: 24 },
    blocked: { marginTop: 12 },
    text: { marginTop: 12, fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

interface Props {
  title: MessageKey;
  /** Text on the button, where the title is too long for it. */
  action?: MessageKey;
  /** Tells what becomes of the money, and of the bot. */
  text?: MessageKey;
  textValues?: Record<string, string>;
  entry: ReturnType<typeof useAmountEntry>;
  /** Called with an amount within its limits. */
  onConfirm: (amount: string) => void;
  /** Why nothing can be moved now. */
  blocked?: string;
  /** Content above the amount. */
  head?: ReactNode;
  /** Content below the amount, such as what it leads to. */
  children?: ReactNode;
}

/** Moves money into a running bot or out of it. */
export function PositionSheet({
  title,
  action = title,
  text,
  textValues,
  entry,
  blocked,
  onConfirm,
  head,
  children,
}: Props) {
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const $st = useStr();
  return (
    <View style={styles.sheet}>
      <SheetScrollView fits contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <SheetTitle title={$st(title)} />
        {head}
        <AmountEntry {...entry} />
        {children}
        {text && <Text style={styles.text}>{$st(text, textValues)}</Text>}
        {blocked && (
          <View style={styles.blocked}>
            <Notes isWarning lines={[blocked]} />
          </View>
        )}
      </SheetScrollView>
      <View style={styles.body}>
        <ActionSheetFooter
          cancelText={$st('trade_cancel')}
          commitText={$st(action)}
          // While the limit isn't known, nobody can say whether the amount is too much.
          submitting={entry.isWaiting}
          enableCommit={entry.isReady && !blocked}
          onCancel={sheet.dismissAll}
          onCommit={() => (blocked ? toastBottom(blocked) : entry.take(onConfirm))}
        />
      </View>
    </View>
  );
}
