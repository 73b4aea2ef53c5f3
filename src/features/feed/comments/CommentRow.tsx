/*
 * Draws one comment with its writer, menu, folded text, age, answer button and like button. It
 * keeps no list state: a tap on the answer button puts the whole comment into the `replies`
 * subject, which `CommentBar` listens to. Deleting goes through `useDeleteComment` and liking
 * through `LikeButton`, which gets the request to send. The row is memoised, so the props that its
 * parents pass have to keep their identity for it to be skipped while the user types.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Subject } from 'rxjs';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireComment } from '@/lib/trade/wireFeed';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { PersonName } from '@/ui/layout/PersonName';
import { Text } from '@/ui/text/Text';
import { LikeButton } from '../likes/LikeButton';
import { copyEntry, deleteEntry } from '../menu/entries';
import { FeedMenu } from '../menu/FeedMenu';
import { useTimeAgo } from '../posts/useTimeAgo';
import { WriterAvatar } from '../posts/WriterAvatar';
import { feedIds } from '../testIds';
import { FoldText } from '../text/FoldText';
import { useDeleteComment } from './useDeleteComment';

/**
 * `reply` takes the spare width of the foot even when it holds no button, which keeps the like
 * button at the far end in rows that can't be answered.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 10, paddingVertical: 10 },
    body: { flex: 1, minWidth: 0 },
    head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    who: { flex: 1, minWidth: 0 },
    name: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: theme.accent },
    foot: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 4 },
    ago: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    reply: { flex: 1, alignItems: 'flex-start' },
    replyText: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: theme.accentSub },
  });

/** Characters after which a comment is folded. Most are shorter. */
const LONGEST = 400;

/**
 * `FirstAnswers` passes only the comment, and so gets small avatars and no answer button.
 * `PostAnswers` passes a larger size, and `replies` only while the post is open to comments.
 */
interface Props {
  /**
   * Besides the text it carries what the row decides by: `is_owner` adds the delete entry to the
   * menu, and `replied_user_id` makes the row an answer to somebody.
   */
  comment: WireComment;
  /** Receives the comment when the user wants to answer it. Absent where nobody may answer. */
  replies?: Subject<WireComment>;
  avatarSize?: number;
}

/** Row of a comment on a post, or of an answer to another comment. */
export const CommentRow = memo(function CommentRow({ comment, replies, avatarSize = 24 }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const ago = useTimeAgo(comment.create_time);
  const deleteComment = useDeleteComment();
  const { comment_id: id, nick_name, replied_user_id, replied_nick_name, is_like, like_count } = comment;
  return (
    <View testID={feedIds.comment(id)} style={styles.row}>
      <WriterAvatar writer={comment} size={avatarSize} />
      <View style={styles.body}>
        <View style={styles.head}>
          <View style={styles.who}>
            <PersonName
              expertId={comment.kol_user_id}
              name={nick_name || $st('feed_someone')}
              answered={replied_user_id ? replied_nick_name || $st('feed_someone') : undefined}
              style={styles.name}
            />
          </View>
          <FeedMenu
            testID={feedIds.menu(id)}
            entries={[
              copyEntry(comment.content, $st),
              ...(comment.is_owner ? [deleteEntry(() => deleteComment(comment), $st)] : []),
            ]}
          />
        </View>
        <FoldText testID={feedIds.text(id)} text={comment.content} longest={LONGEST} />
        <View style={styles.foot}>
          <Text style={styles.ago}>{ago}</Text>
          <View style={styles.reply}>
            {replies && (
              <TouchableOpacity testID={feedIds.answer(id)} hitSlop={8} onPress={() => replies.next(comment)}>
                <Text style={styles.replyText}>{$st('feed_detail_comment_reply')}</Text>
              </TouchableOpacity>
            )}
          </View>
          <LikeButton
            testID={feedIds.like(id)}
            size={18}
            of={{
              key: `comment ${id}`,
              isLiked: is_like,
              count: like_count,
              // Receives the state that the user wants, not a toggle. The key above has the prefix
              // `comment`, which keeps a comment's like apart from that of another kind of item
              // with the same id.
              send: (isLiked) => feedCalls.cbHandleCommentLikeRequest(isLiked, id),
            }}
          />
        </View>
      </View>
    </View>
  );
});
