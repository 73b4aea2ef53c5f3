import { type ReactElement, useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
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

interface Props {
  post: WireFeedPost;
  /** The user opened the page to write a comment. */
  wantsToAnswer: boolean;
  /** Shown above the comments. */
  head: ReactElement;
}

/** All comments on a post, and the field for a new one. Typing doesn't draw the rows again. */
export function PostAnswers({ post, wantsToAnswer, head }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const insets = useSafeAreaInsets();
  const { whole, floor, onLayout } = useRoom();
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const isSignedIn = userId !== undefined;
  const { feed_id: id, comment_status, comment_count } = post;
  const [total, setTotal] = useState(comment_count);
  const read = useMemo(() => commentPages(readCommentsOf(id, isSignedIn), setTotal), [id, isSignedIn]);
  const comments = useFeedPages({ read, idOf });
  const [replies] = useState(() => new Subject<WireComment>());
  const canAnswer = comment_status === CommentPermission.enable;
  const renderComment = useCallback(
    ({ item }: { item: WireComment }) => (
      <View style={styles.comment}>
        <CommentRow comment={item} avatarSize={32} replies={canAnswer ? replies : undefined} />
      </View>
    ),
    [styles, canAnswer, replies],
  );
  const covered = whole - floor;
  return (
    <View style={[styles.page, { paddingBottom: covered }]} onLayout={onLayout}>
      <CommonRefreshList
        {...comments}
        keyExtractor={idOf}
        footerEmptyDataText={$st(canAnswer ? 'feed_detail_comment_nodata_tips' : 'feed_detail_can_comment_tips')}
        ListHeaderComponent={
          <View>
            {head}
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
          autoFocus={wantsToAnswer}
          bottom={covered ? 0 : insets.bottom}
        />
      )}
    </View>
  );
}
