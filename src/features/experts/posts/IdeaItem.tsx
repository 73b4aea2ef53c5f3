/*
 * Shows a post inside the frame of ContentRow: title, text, link, attachment, picture and the
 * buttons below, with a menu beside the author. Title, link, attachment and picture are left out
 * if the post has none. The same component serves lists and the full view: with onOpen, name and
 * title open the post and FoldText keeps its own limit, while without it the text has no limit.
 * Likes and deletions go to expertCalls, and sharing goes to useShareContent.
 */
import { StyleSheet, View } from 'react-native';
import { useTradePublisher } from '@/core/follow/tradeFollowSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useCheckAppUpdate } from '@/features/app-version';
import { CoinText, confirmDeletion, copyEntry, deleteEntry, FeedMenu, FoldText, PostedPictures } from '@/features/feed';
import { expertCalls } from '@/lib/trade/api/expertCalls';
import { publishTypeEnum, type WireIdea } from '@/lib/trade/wireExperts';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { SubscribeBadge } from '../following/SubscribeBadge';
import { expertIds } from '../testIds';
import { Attachment } from './Attachment';
import { ContentActions } from './ContentActions';
import { ContentRow } from './ContentRow';
import { linkOf, openLink } from './links';
import { useShareContent } from './useShareContent';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    title: { marginBottom: 4, fontSize: 16, lineHeight: 22, fontWeight: '700' },
    link: {
      minHeight: 40,
      marginTop: 10,
      paddingHorizontal: 12,
      paddingVertical: 8,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 12,
      backgroundColor: theme.bgSub,
    },
    linkTexts: { flex: 1, minWidth: 0 },
    linkTitle: { fontSize: 13, lineHeight: 18, color: theme.accent },
    host: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

/** Card with the link of a post. It shows the host that the link opens, whatever the author calls the link. */
function PostLinkCard({ extra }: { extra: WireIdea['extra'] }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  // Needed only for links that lead into the app, where openLink hands it to handleZorvikLink.
  // Other links open without it.
  const offerUpdate = useCheckAppUpdate();
  // Undefined if the extra data is empty, can't be parsed, or holds an address that doesn't begin
  // with "https". The card is then left out altogether.
  const link = linkOf(extra);
  if (!link) return null;
  return (
    <TouchableOpacity
      accessibilityRole="link"
      testID={expertIds.link}
      style={styles.link}
      onPress={() => openLink(link, offerUpdate)}
    >
      <Icon name="link" size={18} color={theme.accentSub} />
      <View style={styles.linkTexts}>
        {link.title && (
          <Text numberOfLines={1} style={styles.linkTitle}>
            {link.title}
          </Text>
        )}
        <Text style={styles.host}>{link.host}</Text>
      </View>
      <Icon name="openLink" size={16} color={theme.accentSub} />
    </TouchableOpacity>
  );
}

/**
 * Everybody can copy the text, but the entry that deletes appears only if the author's id equals
 * that of the signed-in user. Without a signed-in user the id is undefined and matches no author.
 */
function IdeaMenu({ idea: { content_id: id, content, kol_user_id: author } }: { idea: WireIdea }) {
  const $st = useStr();
  const userId = useAppSelector(({ accountInfo }) => accountInfo.userId);
  const remove = () =>
    confirmDeletion(
      {
        id,
        title: $st('copy_post_delete_title'),
        text: $st('expert_delete_tips'),
        keepText: $st('copy_post_keep'),
        // Passed as a function, so that asking for confirmation doesn't already make the call.
        send: () => expertCalls.deleteContent(id),
      },
      $st,
    );
  const entries = [copyEntry(content, $st), ...(author === userId ? [deleteEntry(remove, $st)] : [])];
  return <FeedMenu testID={expertIds.menu(id)} entries={entries} />;
}

/** Button that follows the author of a post. Hidden from users who follow them already. */
function FollowAuthor({ userId }: { userId: string }) {
  // Looked up by id instead of being read from the post, because the checks below and
  // SubscribeBadge work on the publisher's record, which says whether the user follows them.
  const expert = useTradePublisher(userId);
  // An expert who isn't found gets no button, since there is no record to follow. Official
  // publishers get none either, followed or not.
  if (!expert || expert.followed || expert.publish_type === publishTypeEnum.official) return null;
  return <SubscribeBadge expert={expert} />;
}

interface Props {
  idea: WireIdea;
  /**
   * Off unless the caller asks for it, so the full view and ordinary lists show just the menu
   * beside the name.
   */
  canFollow?: boolean;
  /** Opens the whole post. Absent where the whole post is shown already. */
  onOpen?: () => void;
}

/** An expert's post, with its picture, its link and what is attached to it. */
export function IdeaItem({ idea, canFollow = false, onOpen }: Props) {
  const styles = useStyle(createStyles);
  const { content_id: id, title, content, image, is_like: isLiked, like_number: count } = idea;
  const share = useShareContent();
  return (
    <ContentRow
      testID={expertIds.post(id)}
      author={idea.kol_data}
      time={idea.create_time}
      menu={
        <>
          {canFollow && <FollowAuthor userId={idea.kol_user_id} />}
          <IdeaMenu idea={idea} />
        </>
      }
      onOpen={onOpen}
    >
      {title ? (
        <TouchableOpacity onPress={onOpen}>
          <CoinText text={title} style={styles.title} />
        </TouchableOpacity>
      ) : null}
      <FoldText text={content} longest={onOpen ? undefined : Number.POSITIVE_INFINITY} />
      <PostLinkCard extra={idea.extra} />
      <Attachment idea={idea} />
      {image ? <PostedPictures names={[image]} /> : null}
      <ContentActions
        id={id}
        like={{
          key: `idea ${id}`,
          isLiked,
          count,
          // LikeButton gets the request as a function and calls it with the wish. The key above
          // has a prefix: post 42 becomes "idea 42", which keeps it apart from a key made of the
          // bare id.
          send: (wish) => expertCalls.likeContent(wish, id),
        }}
        onShare={() => share.idea(idea)}
      />
    </ContentRow>
  );
}
