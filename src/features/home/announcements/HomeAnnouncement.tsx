/*
 * Loads a handful of announcements and shows them in turn on one line. `useTurns` supplies a
 * growing count and the style of the movement; the component maps the count to an announcement. A
 * press on the text opens that announcement, the arrow opens the page with all of them. The
 * turning rests while the page isn't focused or there is only one to show.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useNoticeLanguage } from '@/core/settings/noticeLanguage';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { requestWithRetry } from '@/lib/common/requestWithRetry';
import { useAnswer } from '@/lib/common/streamHooks';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import { getFeedContentListDataType, type WireContent, type WireIdea } from '@/lib/trade/wireExperts';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useNativeDriver } from '@/ui/motion';
import { Text } from '@/ui/text/Text';
import { homeIds } from '../testIds';

const COUNT = 5;
/**
 * Milliseconds, like `TURN`. The movement has to stay shorter than this, or the next turn would
 * cut it off.
 */
const TURN_EVERY = 4000;
const TURN = 400;
/**
 * Shared by the card and its placeholder, so that loading causes no jump. Half of it is the way a
 * new title moves.
 */
const HEIGHT = 44;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      height: HEIGHT,
      marginTop: 12,
      marginHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
      borderRadius: 12,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
      backgroundColor: theme.card,
      overflow: 'hidden',
    },
    /** Keeps the room of the announcements while they load: what stands below mustn't move away from a finger. */
    place: { height: HEIGHT, marginTop: 12 },
    icon: { marginLeft: 12 },
    notice: { flex: 1, height: HEIGHT, justifyContent: 'center', paddingHorizontal: 10 },
    title: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.accent },
    all: { width: HEIGHT, height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
  });

/** Counts up at regular times while `isTurning`. `style` lets each new item move in from below. */
function useTurns(isTurning: boolean) {
  // Never wraps or resets here; the caller brings it into the range of its list.
  const [turn, setTurn] = useState(0);
  const [place] = useState(() => new Animated.Value(0));
  useEffect(() => {
    if (!isTurning) return;
    // Counting from the value before keeps `turn` out of the dependencies, so the timer isn't
    // restarted at each turn. A pause clears the timer but not the count, so the same announcement
    // is there afterwards.
    const timer = setInterval(() => setTurn((before) => before + 1), TURN_EVERY);
    return () => clearInterval(timer);
  }, [isTurning]);
  useEffect(() => {
    // The first announcement stands still; only those after it move in.
    if (turn === 0) return;
    // 1 is the hidden start and 0 the resting place. The jump to 1 comes before each run, as the
    // last one ended at 0.
    place.setValue(1);
    Animated.timing(place, { toValue: 0, duration: TURN, useNativeDriver }).start();
  }, [turn, place]);
  // Halfway, at 0.5, the title is half visible and 11 points below its place.
  const style = {
    opacity: place.interpolate({ inputRange: [0, 1], outputRange: [1, 0] }),
    transform: [{ translateY: place.interpolate({ inputRange: [0, 1], outputRange: [0, HEIGHT / 2] }) }],
  };
  return { turn, style };
}

/**
 * An empty title counts as none, so the content stands in for it.
 */
const titleOf = ({ result }: WireContent): string => {
  const { title, content } = result as WireIdea;
  return title || content;
};

/** The newest announcements, one after the other. */
export function HomeAnnouncement({ isFocused }: { isFocused: boolean }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const query_langs = useNoticeLanguage();
  const read = () =>
    expertCalls.queryContentList({ type: getFeedContentListDataType.notice, query_langs }, false, undefined, COUNT);
  // The language is part of the key, so answers for different languages are kept apart.
  const { data, isLoading } = useAnswer(`notices ${query_langs}`, () =>
    requestWithRetry(read, { name: 'announcements' }),
  );
  const notices = data?.items ?? [];
  const { turn, style } = useTurns(isFocused && notices.length > 1);
  // With 3 announcements, turn 4 shows the one at index 1. The floor of 1 keeps the index at 0 for
  // an empty list, which yields undefined.
  const notice = notices[turn % Math.max(1, notices.length)];
  // Holds the room only while loading; if nothing came, the card gives it up.
  if (!notice) return isLoading ? <View style={styles.place} /> : null;
  // Hands over the loaded announcement along with its id and type.
  const open = () =>
    navigate(MainRouterName.IdeaDetailPage, {
      type: notice.type,
      content_id: (notice.result as WireIdea).content_id,
      item: notice,
    });
  return (
    <View style={styles.card}>
      <Icon name="bell" size={18} color={theme.primary} style={styles.icon} />
      <TouchableOpacity testID={homeIds.announcement} style={styles.notice} onPress={open}>
        <Animated.View style={style}>
          <Text numberOfLines={1} style={styles.title}>
            {titleOf(notice)}
          </Text>
        </Animated.View>
      </TouchableOpacity>
      <TouchableOpacity
        testID={homeIds.announcements}
        accessibilityLabel={$st('home_announcements_all')}
        style={styles.all}
        onPress={() => navigate(MainRouterName.HomeAnnouncePage)}
      >
        <Icon name="chevronRight" size={18} color={theme.accentSub} />
      </TouchableOpacity>
    </View>
  );
}
