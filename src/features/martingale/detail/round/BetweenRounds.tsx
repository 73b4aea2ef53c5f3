/*
 * Tells, on a card, what a bot between two rounds is waiting for. `BetweenRounds` tries the
 * reasons in order: a countdown for a timed start, the description of an indicator, a price
 * outside the bot's limits, and otherwise a general text with moving dots. A timed start gives way
 * to the price reason once its time is over. The bot's settings come from the page's context, and
 * the price comes with the round.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { amountText } from '@/lib/common/figures';
import { now } from '@/lib/common/serverTime';
import { StartSignal } from '@/lib/trade/wireMartingale';
import { ChasingDots } from '@/ui/loading/LoadingView';
import { Text } from '@/ui/text/Text';
import { RSISignalIconography } from '../../signals/RSISignalIconography';
import { useMartingaleDetail } from '../martingaleDetail';
import { martingaleDetailIds } from '../testIds';
import type { RoundNow } from './useRoundOfBot';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { alignItems: 'center', gap: 16, padding: 24, borderRadius: 16, backgroundColor: theme.card },
    text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: theme.accent },
    seconds: { fontSize: 32, lineHeight: 40, fontWeight: '700', color: theme.accent },
  });

/** Seconds until the next round. The round can start a moment later. */
function Countdown({ end }: { end: number }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Rounded up and held at zero: 1200 ms left shows 2, and after the end the dots replace the
  // number.
  const left = useEverySecond(() => Math.max(0, Math.ceil((end - now()) / 1000)));
  return (
    <>
      <Text style={styles.text}>{$st('martingale_time_lapse_time_desc')}</Text>
      {left > 0 ? (
        <Text style={styles.seconds}>{`${left} ${$st('seconds_short')}`}</Text>
      ) : (
        <ChasingDots size={36} color={String(styles.text.color)} />
      )}
    </>
  );
}

/** Tells what the bot waits for before it buys again. */
export function BetweenRounds({ round }: { round: RoundNow }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { bot, coin, signal } = useMartingaleDetail();
  const { stopScalingPrice: top, stopScalingPriceBottom: bottom, signal_type: type, signal_param } = coin;
  const price = round.currentPrice;
  // A limit of zero counts as unset, and without a known price the bot isn't taken to be outside.
  const isOutside = !!price && ((!!top && price > top) || (!!bottom && price < bottom));
  const content = () => {
    if (type === StartSignal.afterAWhile) {
      // The start time is in milliseconds and the setting in seconds, so 600 puts the end 600,000
      // ms after the start.
      const end = (round.round?.startTime ?? 0) + 1000 * Number(signal_param?.time ?? 0);
      // Once the time is up and the price is outside, the code goes on to the price reason below,
      // because a finished countdown would no longer explain the wait.
      if (!isOutside || now() < end) return <Countdown end={end} />;
    } else if (type && type !== StartSignal.atOnce) {
      return (
        <>
          <Text style={styles.text}>{signal?.lang?.description ?? $st('mtg_waits_for_signal')}</Text>
          {type.startsWith('rsi') && <RSISignalIconography />}
        </>
      );
    }
    if (isOutside) {
      // Above the top is tested first. If that fails, `isOutside` means that the bottom limit is
      // set and the price is below it.
      const [text, limit] =
        top && price > top ? (['mtg_price_above', top] as const) : (['mtg_price_below', bottom] as const);
      return <Text style={styles.text}>{$st(text, { price: amountText(limit, bot.quote, { exact: true }) })}</Text>;
    }
    return (
      <>
        <Text style={styles.text}>{$st('mtg_stop_current_round')}</Text>
        <ChasingDots size={36} color={String(styles.text.color)} />
      </>
    );
  };
  return (
    <View testID={martingaleDetailIds.state} style={styles.card}>
      {content()}
    </View>
  );
}
