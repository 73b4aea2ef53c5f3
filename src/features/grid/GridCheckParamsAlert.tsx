/*
 * Asks for a yes or no on a new grid in a centred dialog and hands the answer on as an observable.
 * GridCheckParamsAlertShow gives the dialog to askByAlert, whose answer callback becomes onAnswer.
 * Cancelling and dismissing both answer false, and the confirming button answers true. The trend
 * decides the colour of the header, the line drawn in it and its wording, while the rows arrive as
 * finished texts and are shown as they are.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import type { GRID_TREND } from '@/lib/trade/wireBotSettings';
import { askByAlert } from '@/ui/alerts/showAlert';
import { ButtonRow } from '@/ui/buttons/ButtonRow';
import { Path, Svg } from '@/ui/icons/svg';
import { CenterPanel } from '@/ui/overlays/CenterPanel';
import { Text } from '@/ui/text/Text';
import type { ConfirmationRow } from './form/GridProConfirm';
import { gridIds } from './testIds';

/**
 * The header has a fixed height, and the drawing in its lower right corner is 80 high, so a
 * smaller value here would cut off the top of the line.
 */
const HEADER = 90;
/** White letters stand on them, in both themes. */
const GREEN = '#008A5B';
const RED = '#D92F3A';

/**
 * The rows may shrink but not grow: a short list takes just its own height, and a long one scrolls
 * inside the card, so that the header and the buttons stay in view.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { flexShrink: 1, borderRadius: 14, overflow: 'hidden', backgroundColor: theme.dialog },
    head: { height: HEADER, justifyContent: 'center', paddingHorizontal: 20, overflow: 'hidden' },
    course: { position: 'absolute', right: 0, bottom: 0 },
    caption: { fontSize: 14, lineHeight: 19, color: '#FFFFFF' },
    trend: { fontSize: 21, lineHeight: 28, fontWeight: '700', color: '#FFFFFF', transform: [{ skewX: '-15deg' }] },
    rows: { flexGrow: 0, flexShrink: 1 },
    inset: { paddingHorizontal: 20, paddingVertical: 14, gap: 12 },
    row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    title: { flexShrink: 1, fontSize: 14, lineHeight: 19, color: theme.accentSub },
    value: {
      maxWidth: '60%',
      fontSize: 14,
      lineHeight: 19,
      fontWeight: '700',
      textAlign: 'right',
      color: theme.accent,
    },
    buttons: { paddingHorizontal: 20, paddingBottom: 20 },
  });

/**
 * Lines for a drawing area of 160 by 80, where y grows downwards. The long one runs from y 66 up
 * to y 6 and so rises. The short one is its mirror image, with each y taken from 80: 66 becomes
 * 14, and 6 becomes 74. Change both together, and keep some room at the edges for the stroke,
 * which is 5 wide.
 */
const COURSES: Readonly<Record<GRID_TREND, string>> = {
  long: 'M0 66L22 52L38 62L62 40L80 50L104 28L122 38L160 6',
  short: 'M0 14L22 28L38 18L62 40L80 30L104 52L122 42L160 74',
};

interface Props {
  trend: GRID_TREND;
  /**
   * The name of a row serves as its React key and as part of its test id, so it must be unique
   * within the list. Title and value are drawn without further formatting.
   */
  items: readonly ConfirmationRow[];
  /**
   * Gets false from the cancel button and from a dismissal, so that leaving the dialog never
   * counts as consent.
   */
  onAnswer: (isConfirmed: boolean) => void;
}

function GridCheckParams({ trend, items, onAnswer }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // The header is red when isLong equals theme.reversed. With reversed false, long is green and
  // short is red; with reversed true, long is red and short is green. The comparison is strict, so
  // reversed has to be a real boolean.
  const isLong = trend === 'long';
  // Taps beside the panel don't close it, so a stray touch can't throw the question away. Other
  // ways of dismissing it still end in an answer, which whoever waits for the observable needs.
  return (
    <CenterPanel closesByTap={false} onDismiss={() => onAnswer(false)}>
      <View role="dialog" aria-modal testID={gridIds.confirm} style={styles.card}>
        <View style={[styles.head, { backgroundColor: isLong === theme.reversed ? RED : GREEN }]}>
          <Svg width={160} height={80} viewBox="0 0 160 80" fill="none" style={styles.course}>
            <Path d={COURSES[trend]} stroke="#FFFFFF55" strokeWidth={5} strokeLinecap="round" strokeLinejoin="round" />
          </Svg>
          <Text style={styles.caption}>{$st('creating_confirmation')}</Text>
          <Text style={styles.trend}>{$st(isLong ? 'fluctuant_and_then_bullish' : 'fluctuant_and_then_bearish')}</Text>
        </View>
        <ScrollView style={styles.rows} contentContainerStyle={styles.inset}>
          {items.map(({ name, title, value }) => (
            <View key={name} style={styles.row}>
              <Text style={styles.title}>{title}</Text>
              <Text testID={gridIds.confirmRow(name)} style={styles.value}>
                {value}
              </Text>
            </View>
          ))}
        </ScrollView>
        <ButtonRow
          style={styles.buttons}
          buttons={[
            { text: $st('button_cancel'), onPress: () => onAnswer(false) },
            { text: $st('trade_enter'), testID: gridIds.confirmOk, onPress: () => onAnswer(true) },
          ]}
        />
      </View>
    </CenterPanel>
  );
}

/** The last look at a grid before it is created: which market it is for, and its parameters. Answers whether it is meant. */
export const GridCheckParamsAlertShow = (trend: GRID_TREND, items: readonly ConfirmationRow[]): Observable<boolean> =>
  askByAlert('params', false, (answer) => <GridCheckParams trend={trend} items={items} onAnswer={answer} />);
