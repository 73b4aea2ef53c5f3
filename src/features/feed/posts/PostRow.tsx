/*
 * Lays out a post for both lists and its own page: the avatar on the left, then the name with a
 * line of facts, the text, the pictures and whatever the caller adds. The facts are put together
 * from the action, the result and the age of the post. If the post is deleted, a notice replaces
 * title, text and pictures, and the menu is left out, while the children are still rendered.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { Icon } from '@/ui/icons/Icon';
import { PersonName } from '@/ui/layout/PersonName';
import { Text } from '@/ui/text/Text';
import { PostedPictures } from '../pictures/PostedPictures';
import { feedIds } from '../testIds';
import { CoinText } from '../text/CoinText';
import { FoldText } from '../text/FoldText';
import { deedText } from './deedText';
import { useTimeAgo } from './useTimeAgo';
import { WriterAvatar } from './WriterAvatar';

/**
 * The background of doubled appends two hex digits for opacity to theme.increase, about 12
 * percent, so that colour has to be written as # and six digits.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 10, paddingHorizontal: 16, paddingVertical: 14 },
    body: { flex: 1, minWidth: 0 },
    head: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
    who: { flex: 1, minWidth: 0 },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    facts: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    pinned: { color: theme.primary, fontWeight: '700' },
    title: { marginTop: 6, fontSize: 15, lineHeight: 21, fontWeight: '700' },
    text: { marginTop: 4 },
    doubled: {
      marginTop: 4,
      paddingHorizontal: 6,
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      gap: 4,
      borderRadius: 10,
      backgroundColor: `${theme.increase}1f`,
    },
    doubledText: { fontSize: 12, lineHeight: 19, fontWeight: '700', color: theme.increase },
    deleted: { marginTop: 8, padding: 10, borderRadius: 8, backgroundColor: theme.bgSub },
    deletedText: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
  });

interface Props {
  /**
   * Also serves as the writer for the avatar, so the author's fields are read from the post
   * itself.
   */
  post: WireFeedPost;
  /** Menu at the right of the name. */
  menu?: ReactNode;
  /** Most characters of the text that are shown before it is unfolded. */
  longest?: number;
  /**
   * Applied after the row's own style, so it can override it, as the post's page does to set a
   * background.
   */
  style?: StyleProp<ViewStyle>;
  /** Shown below the text, such as buttons. */
  children?: ReactNode;
}

/** What a user did with a bot, or wrote about it. Names and figures come from the exchange, the text from the user. */
export function PostRow({ post, menu, longest, style, children }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const ago = useTimeAgo(post.create_time);
  // rota is a fraction of 1, so the badge needs more than 100 percent: 1.5 shows it with 150,
  // while exactly 1 doesn't. A missing rota counts as 0 and shows none.
  const hasDoubled = !post.is_deleted && new SafeDecimal(post.rota ?? 0).gt(1);
  // deedText needs the kind of bot beside the post's own fields, and that lies one level deeper,
  // in the bot data. Without a bot the type is undefined and the general texts are used.
  const told = { ...post, type: post.trading_bot_data?.qv_order_type };
  // Entries that don't apply become false and are filtered out before the rest is joined with
  // dots, so no separator is left hanging. A discussion has no deed to tell. A closed bot with a
  // rota of 0.25 adds 25 percent with its sign; a rota of 0 is still shown, because the check is
  // for null and not for falsy values.
  const facts = [
    post.action !== OrderFeedAction.discuss && !post.is_deleted && deedText(told, $st),
    post.action === OrderFeedAction.close &&
      post.rota != null &&
      percentText(new SafeDecimal(post.rota).mul(100), { sign: true }),
    ago,
  ];
  // An empty nickname falls back to a general name, as || also catches the empty string. Title and
  // content are turned into booleans with !! because React Native fails on an empty string that is
  // rendered outside a Text.
  return (
    <View testID={feedIds.post(post.feed_id)} style={[styles.row, style]}>
      <WriterAvatar writer={post} />
      <View style={styles.body}>
        <View style={styles.head}>
          <View style={styles.who}>
            <PersonName expertId={post.kol_user_id} name={post.nick_name || $st('feed_someone')} style={styles.name} />
            <Text style={styles.facts}>
              {post.is_top && <Text style={styles.pinned}>{`${$st('copy_bot_top_status')} · `}</Text>}
              {facts.filter(Boolean).join(' · ')}
            </Text>
            {hasDoubled && (
              <View testID={feedIds.doubled} style={styles.doubled}>
                <Icon name="trendUp" size={11} color={theme.increase} />
                <Text style={styles.doubledText}>
                  {$st('copy_enhance_aip_profit_overflow', {
                    percent: percentText(new SafeDecimal(post.rota).mul(100)),
                  })}
                </Text>
              </View>
            )}
          </View>
          {!post.is_deleted && menu}
        </View>
        {post.is_deleted ? (
          <View style={styles.deleted}>
            <Text style={styles.deletedText}>{$st('discuss_deleted')}</Text>
          </View>
        ) : (
          <>
            {!!post.title && <CoinText text={post.title} style={styles.title} />}
            {!!post.content && (
              <View style={styles.text}>
                <FoldText testID={feedIds.text(post.feed_id)} text={post.content} longest={longest} />
              </View>
            )}
            <PostedPictures names={post.images ?? []} />
          </>
        )}
        {children}
      </View>
    </View>
  );
}
