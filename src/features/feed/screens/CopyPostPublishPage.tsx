/*
 * Sets up the shared publish form for a post about a bot or about the user's copy of one. The
 * route's parameters choose the texts, decide whether an empty post is allowed, and go into the
 * request. The page also translates the user's newest posts into the form's terms, so that after a
 * lost answer Attempt can compare them with the entry that was sent. Both sides of that comparison
 * name the followed bot, not the copy.
 */
import { StyleSheet, View } from 'react-native';
import { map } from 'rxjs';
import { signedInUserId } from '@/core/account/signedInUser';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useAnswer } from '@/lib/common/streamHooks';
import { copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import { OrderFeedAction } from '@/lib/trade/wireCopyTrade';
import { LONGEST_TEXT, MOST_PICTURES } from '@/lib/trade/wireFeed';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { deedText } from '../posts/deedText';
import { PublishForm } from '../publish/PublishForm';

/**
 * Partial, because not each action has its own text. Without one, the success box is left out and
 * the placeholder falls back to the one for discussions.
 */
type Tips = Partial<Record<OrderFeedAction, MessageKey>>;

const SUCCESS: Tips = {
  open: 'copy_post_publish_tips_success_open',
  invest_in: 'copy_post_publish_tips_success_invest_in',
  close: 'copy_post_publish_tips_success_close',
};
const PLACEHOLDERS: Tips = {
  open: 'copy_post_publish_tips_placeholder_open',
  invest_in: 'copy_post_publish_tips_placeholder_invest_in',
  close: 'copy_post_publish_tips_placeholder_close',
  create: 'copy_post_publish_tips_placeholder_create',
};

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    tips: {
      flexDirection: 'row',
      gap: 10,
      padding: 12,
      marginBottom: 12,
      borderRadius: 12,
      backgroundColor: theme.bgSub,
    },
    tipsText: { flex: 1, fontSize: 13, lineHeight: 18 },
    strong: { fontWeight: '700', color: theme.increase },
    about: { marginBottom: 4 },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Page on which the user writes how their copy of a bot goes, or something else about the bot. */
export default function CopyPostPublishPage() {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const params = useRouteParams<'CopyPostPublishPage'>();
  // The order matters: copy_from falls back to qv_order_id, which must have its value by then. A
  // route that names just one bot thus makes a post about that bot itself.
  const {
    action = OrderFeedAction.discuss,
    action_id,
    qv_order_id = '',
    qv_order_type = ExchangeOrderType.gridV4,
    copy_from = qv_order_id,
    showTopTips = true,
  } = params;
  // The bot that is followed, not the user's copy, so the name shown above the form is that of the
  // discussed bot.
  const bot = { qv_order_id: copy_from, qv_order_type };
  const { data: copied } = useAnswer(`bot ${copy_from}`, () => copyTradeReads.queryOrderFeedListTradingBotOrder(bot));
  // Becomes false when the route turns the tips off and undefined for an action without a text,
  // such as "create"; either way no box is drawn.
  const success = showTopTips && SUCCESS[action];
  // The route calls the token "currency", whereas deedText gets it as investment_token, as the
  // request below does.
  const told = {
    action,
    type: qv_order_type,
    investment_amount: params.investment_amount,
    investment_token: params.currency,
  };
  // What marks holds must equal what readNewest yields for the same post, or a post that has
  // arrived would be taken for a lost one and go out again on the next try. The request takes the
  // picture names as one string, so ['a', 'b'] is sent as "a,b". The user's id is looked up when
  // the newest posts are read, not when the page is drawn.
  return (
    <PublishForm
      header={$st('copy_post_publish_title')}
      placeholder={$st(PLACEHOLDERS[action] ?? 'copy_post_publish_tips_placeholder_discuss')}
      longest={LONGEST_TEXT}
      mostPhotos={MOST_PICTURES}
      mayBeEmpty={action !== OrderFeedAction.discuss}
      publish={({ images, ...text }) =>
        feedCalls.cbOrderFeedCreateRequest({
          ...text,
          action,
          action_id,
          qv_order_id,
          qv_order_type,
          amount: params.investment_amount,
          investment_token: params.currency,
          images: images.join(),
        })
      }
      marks={{ action, bot: copy_from }}
      readNewest={() =>
        feedCalls.queryOrderFeedListByUserId(signedInUserId(), true).pipe(
          map(({ items }) =>
            items.map((post) => {
              // A post about a copy may show the copy instead of the bot that it follows.
              const shown = post.trading_bot_data?.qv_order_id ?? qv_order_id;
              // With copy 8 of bot 7, a post that shows 8 gets bot 7, one that shows 7 keeps it,
              // and one that shows 9 stays 9 and doesn't match. A post without bot data counts as
              // being about this bot. The two fields come after the spread so that they win over
              // fields of the same name in the post. Without an images list, pictures is
              // undefined, which Attempt counts as 0.
              return {
                ...post,
                // Posts without pictures may have a list with one empty name.
                pictures: post.images?.filter((name) => name.trim()).length,
                bot: shown === qv_order_id ? copy_from : shown,
              };
            }),
          ),
        )
      }
      about={
        <>
          {success && (
            <View style={styles.tips}>
              <Icon name="success" size={20} color={theme.increase} />
              <Text style={styles.tipsText}>
                <Text style={styles.strong}>{$st(success)}</Text>
                {` ${$st('copy_post_publish_tips_success_sub')}`}
              </Text>
            </View>
          )}
          <View style={styles.about}>
            <Text numberOfLines={1} style={styles.name}>
              {copied?.bot_name ?? ' '}
            </Text>
            {action !== OrderFeedAction.discuss && <Text style={styles.text}>{deedText(told, $st)}</Text>}
          </View>
        </>
      }
    />
  );
}
