/*
 * Draws one signal as a card with a head that opens the bot, an optional copy button, and rows of
 * figures. The signal is combined with the symbol, the latest price and a clock that moves in
 * whole minutes; `signalRows` turns these into the rows. The same clock decides whether the signal
 * is old, which fades the head and the rows but leaves the copy button at full strength. As a
 * picture, the card has no copy button and can't be pressed.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { navigate } from '@/core/navigation/navigate';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { existingBotsOf } from '@/features/bots';
import { now } from '@/lib/common/serverTime';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { SignalStatus, type WireSignal } from '@/lib/trade/wireExperts';
import type { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { CopyButton } from '../posts/CopyButton';
import { hasEnded, isOldNews, shownCoin, signalRows, signalTitle } from './signals';

const MINUTE_MS = 60_000;

/**
 * `minWidth: 0` lets the texts shrink below their natural width, so a long title is cut to its one
 * line instead of pushing the copy button out of the row.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: { marginTop: 8, padding: 12, borderRadius: 12, backgroundColor: theme.bgSub },
    old: { opacity: 0.6 },
    head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    bot: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 10 },
    texts: { flex: 1, minWidth: 0 },
    pair: { fontSize: 14, lineHeight: 19, fontWeight: '700', color: theme.accent },
    kind: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    facts: { marginTop: 8, gap: 4 },
    fact: { flexDirection: 'row', gap: 12 },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    value: { flex: 1, fontSize: 12, lineHeight: 17, fontWeight: '500', textAlign: 'right', color: theme.accent },
  });

/**
 * Names of rows as `signalRows` gives them, not their translated titles. A row renamed there loses
 * its colour here.
 */
const COLOURED = ['return'];

/** Card of a bot that an expert has started or stopped, with its settings and its return. */
export function SignalCard({ signal, isPicture = false }: { signal: WireSignal; isPicture?: boolean }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const formatter = useDateFormatter();
  const colorOf = useGainColor();
  const { qv_order_id: id, qv_order_type: type, quote } = signal;
  // Icon, symbol and price must all use this coin and not `signal.base`, which may lack the coin
  // of a martingale bot.
  const base = shownCoin(signal);
  const symbol = useSymbol(base, quote);
  const price = useTicker(base, quote)?.latest;
  // Rounds down to the minute, so the card's clock changes once in 60 seconds: 125,000 ms gives
  // minute 2 and `at` 120,000. Ages measured with `at` can therefore be up to a minute short.
  const minute = useEverySecond(() => Math.floor(now() / MINUTE_MS));
  const at = minute * MINUTE_MS;
  // Without an entry for the type, the head can't be pressed and the raw type stands in place of
  // the bot's name.
  const bots = existingBotsOf(type);
  const isOld = isOldNews(signal, at);
  const isEnd = signal.action === SignalStatus.closed;
  // Experts have no copy of their own bot to stop, and nobody can copy a bot that has stopped since the signal.
  const isOwn = useAppSelector(({ accountInfo }) => accountInfo.userId === signal.user_id);
  // A stop is offered to everyone but the bot's owner, whatever its status; a start is offered to
  // everyone, the owner included, as long as the status is still open.
  const isOffered = !isPicture && !(isEnd ? isOwn : hasEnded(signal));
  const open = () => navigate('BotDetail', { orderId: id, orderType: type as ExchangeOrderType, fromCopyTrade: true });
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <TouchableOpacity disabled={isPicture || !bots} style={[styles.bot, isOld && styles.old]} onPress={open}>
          <IconCoinMarket target={base} size={28} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.pair}>
              {signalTitle(signal, symbol)}
            </Text>
            <Text numberOfLines={1} style={styles.kind}>
              {bots ? $st(bots.name) : type}
            </Text>
          </View>
        </TouchableOpacity>
        {isOffered && <CopyButton bot={{ id, type }} isEnd={isEnd} />}
      </View>
      <View style={[styles.facts, isOld && styles.old]}>
        {signalRows({ signal, symbol, price, now: at }, $st, formatter).map(({ name, title, value }) => (
          <View key={name} style={styles.fact}>
            <Text style={styles.title}>{title}</Text>
            <Text style={[styles.value, COLOURED.includes(name) && { color: colorOf(value) }]}>{value}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}
