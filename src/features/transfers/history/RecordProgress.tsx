/*
 * Draws three steps, review, processing and completion, on a bar that connects their dots. One
 * flag sets everything: under review, the first step is current and the bar is empty; otherwise
 * the first step is passed, the second is current and the first half of the bar is colored.
 * Completion always lies ahead, so a complete record needs another display.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { MessageKey } from '@/locales/en';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { explain } from './explain';

/**
 * Width and height of a dot, from which the bar's place follows: a bar 4 high starts at (18 - 4) /
 * 2 = 7, the middle of the dots, and is inset by 18 at both ends, so it runs between the outer
 * dots.
 */
const DOT = 18;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    steps: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 4 },
    track: { position: 'absolute', top: (DOT - 4) / 2, left: DOT, right: DOT, height: 4, flexDirection: 'row' },
    part: { flex: 1, backgroundColor: theme.divider },
    passed: { backgroundColor: theme.colorPrimary },
    step: { gap: 6 },
    middle: { alignItems: 'center' },
    last: { alignItems: 'flex-end' },
    dot: {
      width: DOT,
      height: DOT,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: DOT / 2,
      backgroundColor: theme.divider,
    },
    core: { width: 8, height: 8, borderRadius: 4, backgroundColor: theme.card },
    name: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    current: { fontWeight: '700', color: theme.colorPrimary },
  });

/**
 * A passed step has a colored dot with a check mark, a current one a colored dot with a core, and
 * one ahead a gray dot with a core.
 */
type State = 'passed' | 'current' | 'ahead';

interface StepProps {
  state: State;
  name: MessageKey;
  /** Explains the step when the user presses it. Only the current step can be pressed. */
  text?: MessageKey;
  /**
   * Aligns dot and name within the step; the first step leaves it out and stays at the left.
   */
  place?: 'middle' | 'last';
}

/**
 * The same name serves as label and as title of the explanation. A step without a text can't be
 * pressed, even while it is current.
 */
function Step({ state, name, text, place }: StepProps) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const isCurrent = state === 'current';
  return (
    <TouchableOpacity
      disabled={!isCurrent || !text}
      style={[styles.step, place && styles[place]]}
      onPress={() => text && explain($st, $st(name), text)}
    >
      <View style={[styles.dot, state !== 'ahead' && styles.passed]}>
        {state === 'passed' ? <Icon name="check" size={12} color={theme.card} /> : <View style={styles.core} />}
      </View>
      <Text style={[styles.name, isCurrent && styles.current]}>{$st(name)}</Text>
    </TouchableOpacity>
  );
}

/** Shows how far a deposit or withdrawal has come that isn't complete yet. */
export function RecordProgress({ isReviewing }: { isReviewing: boolean }) {
  const styles = useStyle(createStyles);
  // The bar comes first and is positioned absolutely, so it takes no room in the row and the dots
  // are drawn over it.
  return (
    <View style={styles.steps}>
      <View style={styles.track}>
        <View style={[styles.part, !isReviewing && styles.passed]} />
        <View style={styles.part} />
      </View>
      {isReviewing ? (
        <Step state="current" name="dw_record_status_reviewing" text="withdraw_status_reviewing_desc" />
      ) : (
        <Step state="passed" name="dw_record_status_review_end" />
      )}
      <Step
        place="middle"
        state={isReviewing ? 'ahead' : 'current'}
        name="dw_record_status_processing"
        text="withdraw_status_processing_desc"
      />
      <Step place="last" state="ahead" name="dw_record_status_complete" />
    </View>
  );
}
