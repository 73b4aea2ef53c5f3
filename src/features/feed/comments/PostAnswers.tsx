/*
 * Lays out the page of a post: head, comment count, rows and the field for a new comment.
 * `commentPages` reads the rows and reports the total, `useFeedPages` joins them with the comments
 * sent from here, and `CommentBar` gets the resulting list. A `Subject` owned by this component
 * links the rows to the bar, so choosing a comment to answer doesn't pass through state here.
 * Opening the page for its comments and sending one both scroll the list down to them.
 */
import { type ReactElement, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Subject } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { CommentPermission, type WireComment, type WireFeedPost } from '@/lib/trade/wireFeed';
import { CommonRefreshList } from '@/ui/lists/CommonRefreshList';
import { useRoom } from '@/ui/overlays/useRoom';
import { Text } from '@/ui/text/Text';
import { useFeedPages } from '../posts/useFeedPages';
import { CommentBar } from './CommentBar';
import { CommentRow } from './CommentRow';
import { commentPages, readCommentsOf } from './readComments';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    count: { paddingHorizontal: 16, paddingVertical: 10, fontSize: 13, lineHeight: 18, fontWeight: '700' },
    closed: { paddingHorizontal: 16, paddingBottom: 10, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    comment: { paddingHorizontal: 16, backgroundColor: theme.bg },
  });

const idOf = ({ comment_id }: WireComment): string => comment_id;

/** Part of the head that stays on the screen when the list comes down to the comments. */
const HEAD_LEFT = 170;
/** Wait until the head has its height (ms). */
const HEAD_MS = 500;

interface Props {
  post: WireFeedPost;
  /** The user opened the page for its comments: the list comes down to them, and a comment can be written at once. */
  wantsToAnswer: boolean;
  /** Shown above the comments. */
  head: ReactElement;
  /** Comments that were sent from this page, newest first. */
  sent: readonly WireComment[];
  onSent: (comment: WireComment) => void;
}

/** All comments on a post, and the field for a new one. Typing doesn't draw the rows again. */
export function PostAnswers({ post, wantsToAnswer, head, sent, onSent }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const insets = useSafeAreaInsets();
  const { whole, floor, onLayout } = useRoom();
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const isSignedIn = userId !== undefined;
  const { feed_id: id, comment_status, comment_count } = post;
  // Starts with the count that came with the post and is replaced by the total of each page that
  // is read.
  const [total, setTotal] = useState(comment_count ?? 0);
  // The reader remembers the last total to notice deletions, so it must survive renders. A new one
  // on each render would have forgotten that total and would miss comments that moved to an
  // earlier page.
  const read = useMemo(() => commentPages(readCommentsOf(id, isSignedIn), setTotal), [id, isSignedIn]);
  // After a change of account, comments that the previous user sent from this page are no longer
  // added as own ones.
  const own = useMemo(() => sent.filter(({ user_id }) => user_id === userId), [sent, userId]);
  const comments = useFeedPages({ read, idOf, sent: own });
  const listRef = useRef<FlatList<WireComment>>(null);
  // A ref, because the height is needed only at the time of scrolling and a new value shouldn't
  // draw the page again.
  const headHeight = useRef(0);
  const comeToComments = () => {
    // The height is read when the timer fires, not when it is set. A head of 600 gives an offset
    // of 430, which leaves 170 of it visible; a head of 100 gives 0 instead of a negative offset.
    const comeDown = () =>
      listRef.current?.scrollToOffset({ offset: Math.max(0, headHeight.current - HEAD_LEFT), animated: true });
    setTimeout(comeDown, HEAD_MS);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, after the page has opened
  useEffect(() => {
    if (wantsToAnswer) comeToComments();
  }, []);
  // The initialiser runs once, so rows and bar share one subject for the life of the page. Another
  // subject would make every row draw again and the bar subscribe anew.
  const [replies] = useState(() => new Subject<WireComment>());
  // Decides three things together: whether rows get an answer button, whether the bar exists and
  // which text an empty list shows.
  const canAnswer = comment_status === CommentPermission.enable;
  // Stays the same function while its dependencies do, so a render of this component alone gives
  // the list no new row renderer.
  const renderComment = useCallback(
    ({ item }: { item: WireComment }) => (
      <View style={styles.comment}>
        <CommentRow comment={item} avatarSize={32} replies={canAnswer ? replies : undefined} />
      </View>
    ),
    [styles, canAnswer, replies],
  );
  // The height that the page must leave free at its bottom. While it isn't 0, the bar drops the
  // safe area inset, or the two would add up to a gap.
  const covered = whole - floor;
  return (
    <View style={[styles.page, { paddingBottom: covered }]} onLayout={onLayout}>
      <CommonRefreshList
        {...comments}
        listRef={listRef}
        keyExtractor={idOf}
        footerEmptyDataText={$st(canAnswer ? 'feed_detail_comment_nodata_tips' : 'feed_detail_can_comment_tips')}
        ListHeaderComponent={
          <View>
            <View
              onLayout={({ nativeEvent }) => {
                headHeight.current = nativeEvent.layout.height;
              }}
            >
              {head}
            </View>
            {total > 0 && <Text style={styles.count}>{$st('feed_answers', { count: total })}</Text>}
            {total > 0 && !canAnswer && <Text style={styles.closed}>{$st('feed_closed_to_answers')}</Text>}
          </View>
        }
        renderItem={renderComment}
        style={styles.page}
      />
      {canAnswer && (
        <CommentBar
          key={userId}
          feedId={id}
          comments={comments.list}
          replies={replies}
          onSent={(comment) => {
            // No comment means that the answer came without an id. There is nothing to add then,
            // but the list still comes down.
            if (comment) onSent(comment);
            comeToComments();
          }}
          autoFocus={wantsToAnswer}
          bottom={covered ? 0 : insets.bottom}
        />
      )}
    </View>
  );
}
