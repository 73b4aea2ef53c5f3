/*
 * Shows amounts on a card over a dark backdrop, one after the other, each counting up from zero.
 * `useClosingReturn` settles which amounts there are, `useTurns` picks the one whose turn it is,
 * and `CountedAmount` draws it at the progress that `useCountUp` reports. Both buttons leave
 * through `close`, which forgets first and then goes back; the lower one goes on to the share page
 * if the route brought an order.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { DATA_REPORT_CHANNEL, ReportManager } from '@/core/reports/ReportManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText, GAIN, percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { UiConstants } from '@/ui/layout/UiConstants';
import { moveTime } from '@/ui/motion';
import { getFitFontSize } from '@/ui/text/AutoFitText';
import { CenterTitleText } from '@/ui/text/CenterTitleText';
import { Text } from '@/ui/text/Text';
import { botIds } from '../testIds';
import type { CoinAmount } from './releaseProfits';
import { PERCENT, useClosingReturn } from './useClosingReturn';

/**
 * In milliseconds, like `TURN`. Keep it the shorter of the two, or an amount gives way before it
 * has reached its full value: 2000 of 4000 leave two seconds to read it.
 */
const COUNT_TIME = 2000;
const TURN = 4000;
const WIDTH = 0.9 * UiConstants.screenWidth;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.8)' },
    card: {
      width: WIDTH,
      maxWidth: 400,
      padding: 24,
      paddingTop: 12,
      alignItems: 'center',
      borderRadius: 20,
      backgroundColor: '#231A35',
    },
    close: {
      alignSelf: 'flex-end',
      width: 40,
      height: 40,
      marginRight: -12,
      alignItems: 'center',
      justifyContent: 'center',
    },
    medal: {
      width: 104,
      height: 104,
      borderRadius: 52,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: '#3A2B57',
    },
    star: { position: 'absolute' },
    title: { marginTop: 20, color: '#FFFFFF' },
    text: { marginTop: 6, fontSize: 12, lineHeight: 17, color: '#FFFFFFA0' },
    amounts: { minHeight: 60, flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 6, marginBottom: 18 },
    gain: { fontWeight: '700', color: theme.isLight ? '#2FD08C' : theme.increase },
    loss: { fontWeight: '700', color: theme.decrease },
    coin: { fontSize: 15 },
  });

/** Progress of an animation from 0 to 1. The animation starts again whenever `subject` changes. */
function useCountUp(subject: string): number {
  // The subject is kept beside the progress, so that a render can tell whose progress it is.
  const [state, setState] = useState({ subject, progress: 0 });
  useEffect(() => {
    const time = moveTime(COUNT_TIME);
    const start = Date.now();
    let frame = 0;
    const step = () => {
      // Without any time to move, the first step is already the last, which also avoids dividing
      // by zero. The cap at 1 lets a late frame end exactly on the full amount.
      const part = time > 0 ? Math.min(1, (Date.now() - start) / time) : 1;
      // Eases in and out: a quarter of the time gives 0.0625 * 2.5 = 0.15625, half of it 0.5, and
      // the end exactly 1.
      setState({ subject, progress: part * part * (3 - 2 * part) });
      if (part < 1) frame = requestAnimationFrame(step);
    };
    step();
    // Each step asks for at most one more frame, so cancelling the latest ends the whole chain.
    return () => cancelAnimationFrame(frame);
  }, [subject]);
  // On the first render after a change the state still belongs to the subject before, perhaps at
  // 1. Answering 0 keeps the new amount from flashing at its full value.
  return state.subject === subject ? state.progress : 0;
}

/** Shows the amounts one after the other; the last one stays. */
function useTurns(amounts: readonly CoinAmount[]): CoinAmount | undefined {
  const [turn, setTurn] = useState(0);
  // Holds for an empty list too, as 0 >= -1: no timer starts, and the hook answers undefined.
  const isLast = turn >= amounts.length - 1;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each turn has a time of its own
  useEffect(() => {
    if (isLast) return;
    // Each run waits for a single turn, and the changed `turn` starts the next. `isLast` alone
    // wouldn't do: with three amounts it is false at turn 0 and at turn 1, so the effect wouldn't
    // run again.
    const timer = setTimeout(() => setTurn((before) => before + 1), TURN);
    return () => clearTimeout(timer);
  }, [isLast, turn]);
  return amounts[turn];
}

function CountedAmount({ value: [amount, coin] }: { value: CoinAmount }) {
  const styles = useStyle(createStyles);
  const progress = useCountUp(`${amount} ${coin}`);
  const whole = new SafeDecimal(amount);
  // Goes by the whole amount, so the colour is settled before the counting begins. Zero counts as
  // a gain.
  const tone = whole.gte(0) ? styles.gain : styles.loss;
  const isPercent = coin === PERCENT;
  const counted = whole.mul(progress);
  const text = isPercent ? percentText(counted, { sign: true }) : amountText(counted, coin, GAIN);
  // The box has a minimum height, so the card keeps its place while the text waits for a progress
  // above 0.1. The label names the full amount from the start, so a screen reader isn't given
  // half-counted figures.
  return (
    <View style={styles.amounts} testID={botIds.released} accessibilityLabel={`${amount} ${coin}`}>
      {progress > 0.1 && (
        <>
          <Text style={[tone, { fontSize: getFitFontSize(400, text.length, 40) }]}>{text}</Text>
          {!isPercent && <Text style={[tone, styles.coin]}>{coin}</Text>}
        </>
      )}
    </View>
  );
}

/**
 * Offsets are measured from the edges of the medal. The size doubles as the React key, so no two
 * stars may have the same one.
 */
const STARS = [
  { top: 0, left: -18, size: 16 },
  { top: 22, right: -26, size: 22 },
  { bottom: 4, left: -30, size: 20 },
  { bottom: -2, right: -8, size: 12 },
] as const;

/**
 * Celebrates money that has come out of bots, over the page where the user asked for it: profit, or the whole return of
 * a closed bot.
 */
export default function ProfitShareResultPage() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  const { profitAndQuotes = [], order, from } = useRouteParams<'ShareGuideModalPage'>();
  const isClosed = from === 'closeOrder';
  // The order is passed only after a closing. A release of profit may bring an order as well, but
  // that one merely serves the share button.
  const { amounts, coin, forget } = useClosingReturn(isClosed ? order : undefined, profitAndQuotes);
  const shown = useTurns(amounts);
  const close = () => {
    forget?.();
    goBack();
  };
  const closedText = coin ? $st('share_guide_close_return_in', { coin }) : $st('share_guide_close_return');
  // Closes this page before it opens the next, so the celebration isn't what the user returns to
  // after sharing. Without an order the button only closes, and its text follows the same
  // condition.
  const share = () => {
    close();
    if (!order) return;
    void ReportManager.report(`fw_sig_share_${order.orderType}`, { from: 'order' }, [DATA_REPORT_CHANNEL.enumFirebase]);
    navigate(MainRouterName.ShareModalV3, { order });
  };
  return (
    <View style={styles.page}>
      <View style={styles.card}>
        <TouchableOpacity
          testID={botIds.releasedClose}
          accessibilityLabel={$st('close_page')}
          style={styles.close}
          onPress={close}
        >
          <Icon name="close" size={18} color="#FFFFFFA0" />
        </TouchableOpacity>
        <View style={styles.medal}>
          <Icon name="coins" size={52} color="#FFB02E" />
          {STARS.map(({ size, ...place }) => (
            <Icon key={size} name="starSolid" size={size} color="#FFB02E" style={[styles.star, place]} />
          ))}
        </View>
        <CenterTitleText
          isReadFirst
          text={$st(isClosed ? 'share_guide_close_title' : 'share_guide_take_profit_title')}
          style={styles.title}
        />
        <Text style={styles.text}>{isClosed ? closedText : $st('share_guide_take_amount_total')}</Text>
        {shown && <CountedAmount value={shown} />}
        <PButton
          block
          type="primary"
          testID={botIds.releasedDone}
          text={$st(order ? 'share' : 'share_got_it')}
          onPress={share}
        />
      </View>
    </View>
  );
}
