/*
 * Shows up to two comments below a post in a list, and a link to the rest. `FirstAnswers` first
 * draws a thin placeholder and watches it; once that comes into view, `Answers` takes its place
 * and reads the comments. Posts that are deleted or have no comments never cause a read. Comments
 * that `useWithoutGone` leaves out disappear without changing the count in the link.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useAnswer } from '@/lib/common/streamHooks';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireComment, WireFeedPost } from '@/lib/trade/wireFeed';
import { watchInView } from '@/platform/inView';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { useWithoutGone } from '../posts/ownChanges';
import { openPost } from '../posts/PostItem';
import { feedIds } from '../testIds';
import { CommentRow } from './CommentRow';

const SHOWN = 2;
/**
 * One shared array, so that renders without data pass the same reference on.
 */
const NONE: readonly WireComment[] = [];
const idOf = ({ comment_id }: WireComment): string => comment_id;

const styles = StyleSheet.create({ place: { height: 1 } });

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    answers: { marginTop: 8, paddingHorizontal: 12, borderRadius: 12, backgroundColor: theme.card },
    more: { paddingBottom: 12, fontSize: 12, lineHeight: 17, fontWeight: '700', color: theme.primary },
  });

function Answers({ post }: { post: WireFeedPost }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const { feed_id: id, comment_count: count } = post;
  // The key names all that the answer depends on: the post, its number of comments and the user. A
  // changed count or another user therefore gives a different key.
  const { data } = useAnswer(`answers ${id} ${count} ${userId}`, () =>
    feedCalls.cbCommentList(id, userId !== undefined, 1, SHOWN),
  );
  const shown = useWithoutGone(data?.list ?? NONE, idOf);
  if (!data || shown.length === 0) return null;
  // Counts from the list as it was read, not from `shown`. With a total of 7 and 2 read, the link
  // says 5, even if one of the two has been hidden since.
  const more = data.total - data.list.length;
  return (
    <View style={styles.answers}>
      {shown.map((comment) => (
        <CommentRow key={comment.comment_id} comment={comment} />
      ))}
      {more > 0 && (
        <TouchableOpacity testID={feedIds.more(id)} onPress={() => openPost(post)}>
          <Text style={styles.more}>{$st('fs_property_structured_see_more', { count: more })}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
}

/** The newest comments on a post in a list. They load once the post comes into view. */
export function FirstAnswers({ post }: { post: WireFeedPost }) {
  const place = useRef<ViewInstance>(null);
  const [isSeen, setSeen] = useState(false);
  // What `watchInView` returns becomes the cleanup of the effect. Nothing sets `isSeen` back, so
  // scrolling away keeps the comments.
  useEffect(() => watchInView(place.current, () => setSeen(true)), []);
  // The placeholder has a height of 1 so that there is something to come into view.
  if (!isSeen) return <View ref={place} style={styles.place} />;
  // `!!` matters for a count of 0: the bare number would be returned as content, and React Native
  // can't draw text outside a `Text`.
  return !!post.comment_count && !post.is_deleted && <Answers post={post} />;
}
