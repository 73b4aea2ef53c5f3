import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View, type ViewInstance } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import { avatarPicture } from '@/core/pictures/pictureAddress';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { amountText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { isBeingRead } from '@/platform/reading';
import { PersonName } from '@/ui/layout/PersonName';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { moveTime, useNativeDriver } from '@/ui/motion';
import { Text } from '@/ui/text/Text';
import { deedText } from '../posts/deedText';
import { useTimeAgo } from '../posts/useTimeAgo';
import { feedIds } from '../testIds';
import { RUSH_MINUTES, rushOf } from './rush';

const HEIGHT = 30;
const STEP = 2000;
const MOVE = 400;
/** Most avatars that are shown when many users invest at once: more would leave the amount no room. */
const PICTURES = 5;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    frame: { height: HEIGHT, justifyContent: 'center', overflow: 'hidden' },
    row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    pictures: { flexDirection: 'row' },
    overlap: { marginLeft: -6 },
    who: { flexShrink: 1, maxWidth: '45%' },
    name: { fontSize: 12, lineHeight: 17, fontWeight: '500', color: theme.accent },
    text: { flex: 1, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    /** Height of a line, so that two lines fill the frame: an amount must not lose its end. */
    sum: { lineHeight: HEIGHT / 2 },
    time: { fontSize: 11, lineHeight: 15, color: theme.accentSub },
  });

/**
 * Steps through `count` entries while the page is in front. `place` is the position of the entry to show: the newest
 * first, then the older ones, then the newest again.
 */
function useTurn(count: number, isShown: boolean) {
  const frame = useRef<ViewInstance>(null);
  const [steps, setSteps] = useState(0);
  useEffect(() => {
    if (!isShown || count < 2) return;
    let timer: ReturnType<typeof setTimeout>;
    const next = () => {
      if (!isBeingRead(frame.current)) setSteps((before) => before + 1);
      timer = setTimeout(next, STEP);
    };
    // The random part keeps cards that stand above each other from moving in step.
    timer = setTimeout(next, STEP * (1 + Math.random()));
    return () => clearTimeout(timer);
  }, [count, isShown]);
  return { frame, steps, place: count - 1 - (steps % Math.max(count, 1)) };
}

function Deed({ deed }: { deed: WireFeedPost }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const ago = useTimeAgo(deed.create_time);
  const told = deedText({ ...deed, type: deed.trading_bot_data?.qv_order_type }, $st);
  return (
    <View style={styles.row}>
      <UserAvatar url={avatarPicture(deed.avatar)} size={16} />
      <View style={styles.who}>
        <PersonName expertId={deed.kol_user_id} name={deed.nick_name || $st('feed_someone')} style={styles.name} />
      </View>
      <Text numberOfLines={1} style={styles.text}>
        {told}
      </Text>
      <Text style={styles.time}>{ago}</Text>
    </View>
  );
}

/** Line that sums up many investments within a short time: some of the users, and the total amount. */
function Rush({ deeds }: { deeds: readonly WireFeedPost[] }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sum = SafeDecimal.sum(deeds.map((deed) => deed.investment_amount));
  const coin = deeds.find((deed) => deed.investment_token)?.investment_token;
  return (
    <View style={styles.row}>
      <View style={styles.pictures}>
        {deeds.slice(-PICTURES).map(({ feed_id, avatar }, place) => (
          <View key={feed_id} style={place > 0 && styles.overlap}>
            <UserAvatar url={avatarPicture(avatar)} size={16} />
          </View>
        ))}
      </View>
      <Text numberOfLines={2} style={[styles.text, styles.sum]}>
        {$st('copy_bot_copy_total_amount', {
          count: deeds.length,
          amount: amountText(sum, coin),
          minutes: RUSH_MINUTES,
        })}
      </Text>
    </View>
  );
}

/** Line on a bot's card that tells what users did with the bot lately, one entry after the other. */
export default function RecentDeeds({ bot: { feed_list: deeds = [] } }: { bot: WireCopyBot }) {
  const styles = useStyle(createStyles);
  const rush = () => rushOf(deeds, now());
  const isRush = useEverySecond(() => rush().length) > 0;
  const { frame, steps, place } = useTurn(isRush ? 0 : deeds.length, usePageFocused());
  const [offset] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (steps === 0) return;
    offset.setValue(-HEIGHT);
    Animated.timing(offset, { toValue: 0, duration: moveTime(MOVE), useNativeDriver }).start();
  }, [steps, offset]);
  const deed = deeds[place];
  return (
    <View ref={frame} testID={feedIds.recent} style={styles.frame}>
      {isRush ? (
        <Rush deeds={rush()} />
      ) : (
        <Animated.View style={{ transform: [{ translateY: offset }] }}>{deed && <Deed deed={deed} />}</Animated.View>
      )}
    </View>
  );
}
