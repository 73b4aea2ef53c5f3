/*
 * Shows a payment under way as two steps: the sent one, which is done from the start, and the
 * current one, which spins. The caller pushes its progress into a subject that the dialog listens
 * to, so texts and buttons change while it stands. Once the progress carries a bank page, the
 * dialog speaks of the bank and offers to open that page. Dismissing the panel and pressing the
 * last button both call onHide; the dialog doesn't take itself away, that is up to the caller.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BehaviorSubject } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { helpCentreUrl } from '@/core/settings';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useSubject } from '@/lib/common/streamHooks';
import { openURL } from '@/platform/openURL';
import { PButton } from '@/ui/buttons/PButton';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/loading/Spinner';
import { CenterPanel } from '@/ui/overlays/CenterPanel';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { useSpoken } from '@/ui/text/useSpoken';
import { cardIds } from '../testIds';
import type { ChargeProgress } from './charge';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { padding: 24, gap: 20, borderRadius: 24, backgroundColor: theme.dialog },
    steps: { gap: 14 },
    step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    sign: { width: 20, height: 20, alignItems: 'center', justifyContent: 'center' },
    text: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    note: { fontSize: 13, lineHeight: 19, color: theme.accentSub },
    link: { fontSize: 13, lineHeight: 19, color: theme.primary },
    buttons: { gap: 12 },
  });

/**
 * The icon and the smaller spinner sit in a sign box of the same width, so the texts of both steps
 * line up.
 */
function Step({ text, isDone }: { text: string; isDone: boolean }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  return (
    <View style={styles.step}>
      <View style={styles.sign}>
        {isDone ? <Icon name="checkSolid" size={20} /> : <Spinner size={16} color={theme.zorvik} />}
      </View>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

interface Props {
  /**
   * A BehaviorSubject holds a value from the start, so there is a progress to show at the first
   * render.
   */
  progress: BehaviorSubject<ChargeProgress>;
  /** Called when the user hides the dialog. The payment continues. */
  onHide: () => void;
}

/** Dialog that stands above the whole app while a payment is under way. */
export function ProcessingDialog({ progress, onHide }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const titleId = useId();
  const now = useSubject(progress);
  // The "paid" and "failed" forms of ChargeProgress have no bankPage, hence the test with `in`.
  // Without a page, the dialog shows its plain waiting texts.
  const bankPage = 'bankPage' in now ? now.bankPage : undefined;
  // The help link needs both this address and a bank page; if either is missing, it is left out.
  const help = helpCentreUrl();
  // Depends on the bank page alone, so "unknown" reads the same as "pending" here.
  const step = $st(bankPage ? 'card_processing_bank' : 'card_processing_wait');
  useSpoken(step);
  return (
    <CenterPanel closesByTap={false} onDismiss={onHide} titleId={titleId} testID={cardIds.processing}>
      <View style={styles.card}>
        <CenterTitleText nativeID={titleId} text={$st('card_processing_title')} />
        <View style={styles.steps} accessibilityLiveRegion="polite">
          <Step isDone text={$st('card_processing_sent')} />
          <Step isDone={false} text={step} />
        </View>
        <Text style={styles.note}>{$st(bankPage ? 'card_processing_bank_note' : 'card_processing_note')}</Text>
        {bankPage && help ? (
          <Text accessibilityRole="link" style={styles.link} onPress={() => openURL(help)}>
            {$st('card_3ds_help')}
          </Text>
        ) : null}
        <View style={styles.buttons}>
          {bankPage && (
            <PButton
              block
              type="primary"
              text={$st('card_processing_open_bank')}
              testID={cardIds.openBank}
              onPress={() => openURL(bankPage)}
            />
          )}
          <PButton block type="cancelV2" text={$st('card_processing_hide')} testID={cardIds.hide} onPress={onHide} />
        </View>
      </View>
    </CenterPanel>
  );
}
