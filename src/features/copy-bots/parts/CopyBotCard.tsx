/*
 * Draws a bot as a card in a list: owner, name, returns, copies, an optional guide and recent
 * part, then a footer and two buttons. Presses on the body, the comment button and the action
 * button go through one handler maker, which reports the press and opens the bot's page. The
 * footer sits outside the body's touch area and has its own report and destination. Returns come
 * from the bot's own overview if it has one; otherwise another component takes their place.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { openAppRoute } from '@/core/navigation/openAppRoute';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import type { WireFeedFooter } from '@/lib/trade/wireCopyTrade';
import { openURL } from '@/platform/openURL';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { copyReports } from '../copyReports';
import { feedParts } from '../feedParts';
import { openCopyBot } from '../openCopyBot';
import { CopyBotTab } from '../routes';
import { copyIds } from '../testIds';
import { Maker } from './Maker';
import { AskedReturns, Returns } from './Returns';

/**
 * Shared by the card and its footer. The title may shrink, so a long bot name is cut before it
 * pushes the pair out of the row, and the recent part has a fixed height of 30.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      marginHorizontal: 14,
      marginBottom: 12,
      padding: 16,
      borderRadius: 16,
      borderWidth: 1,
      borderColor: theme.divider,
      backgroundColor: theme.card,
    },
    name: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 14 },
    title: { flexShrink: 1, fontSize: 17, lineHeight: 23, fontWeight: '700', color: theme.accent },
    pair: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
    returns: { marginTop: 8 },
    copies: { marginTop: 8, flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    status: { alignSelf: 'flex-end', fontSize: 11, lineHeight: 15, fontWeight: '700', color: theme.primary },
    guide: { marginTop: 10, padding: 10, borderRadius: 8, backgroundColor: theme.primarySub },
    guideText: { fontSize: 13, lineHeight: 18, color: theme.accent },
    recent: { height: 30, marginTop: 8 },
    footer: { marginTop: 8 },
    footerText: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    bold: { fontWeight: '700' },
    actions: { marginTop: 14, flexDirection: 'row', alignItems: 'center', gap: 14 },
    comment: { minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 5 },
    button: { flex: 1 },
  });

/** Line above the card's buttons: a post that many users discuss, or an offer of the exchange. */
function Footer({ bot, footer: { type, title = '', content = '', uri } }: { bot: CopyBot; footer: WireFeedFooter }) {
  // A missing title or content defaults to an empty string, so "undefined" is never printed. With
  // the title "Sale" and no content, the joined text "Sale " is trimmed to "Sale".
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Chooses both the reported kind and the bold heading. Every type other than "default" counts as
  // an offer.
  const isPost = type === 'default';
  return (
    <TouchableOpacity
      testID={copyIds.footer}
      accessibilityRole="link"
      style={styles.footer}
      onPress={() => {
        // Reported before the press leads away from the list.
        copyReports.footer(isPost ? 'hot' : 'ad', bot);
        // For a web page, uri.page is an address to open. For any other page_type it is the name
        // of a route in the app, and uri.params go with it.
        if (uri.page_type === 'web') openURL(uri.page);
        else openAppRoute({ name: uri.page, type: 'app', params: uri.params });
      }}
    >
      <Text numberOfLines={2} style={styles.footerText}>
        <Text
          style={styles.bold}
        >{`${$st(isPost ? 'order_feed_data_footer_post' : 'order_feed_data_footer_activity')}: `}</Text>
        {`${title} ${content}`.trim()}
      </Text>
    </TouchableOpacity>
  );
}

/** Card of a bot that can be copied, with the returns that sum it up. */
export const CopyBotCard = memo(function CopyBotCard({ item, from }: { item: CopyBot; from: string }) {
  // Because of memo, the card is drawn again for new props only if item or from is a different
  // value. A bot changed in place would keep its old card, so lists have to pass a new object.
  const styles = useStyle(createStyles);
  // Also labels the comment button when discuss_count is 0 or missing: zero is falsy, so the word
  // appears instead of a number.
  const $st = useStr();
  const theme = useTheme();
  // Recent may be absent. Its row is drawn only if the part exists and the bot has a feed_list
  // with entries, so no empty gap is left otherwise.
  const { Recent } = feedParts();
  // Returns a handler: open('detail') runs while the card is drawn and does nothing yet. The
  // report and the navigation happen on the press.
  const open = (button: 'detail' | 'copy' | 'comment') => () => {
    copyReports.card(item, from, button);
    // Only the comment button asks for a certain tab. "detail" and "copy" open the page in the
    // same way and differ just in what is reported.
    openCopyBot(item, from, button === 'comment' ? CopyBotTab.comments : undefined);
  };
  // A state that doesn't apply leaves a falsy entry, which the filter drops. A pinned and hidden
  // bot shows both words joined by " & "; with neither, the status line is left out.
  const states = [item.is_top && $st('copy_card_pinned'), item.is_hidden && $st('copy_card_hidden')].filter(Boolean);
  // Only the first guide is shown. A missing or empty list gives undefined, and the box isn't
  // drawn.
  const [guide] = item.guides ?? [];
  // A bot may come without params; the defaults keep the icon's target and the pair text from
  // getting undefined.
  const { base = '', quote = '' } = item.params ?? {};
  // Names the button on the screen and, followed by the bot's name, for screen readers, where the
  // buttons of several cards would otherwise sound the same.
  const action = $st(item.is_copy_trade ? 'button_check_my_copy_bot' : 'button_look_at_bot');
  return (
    <View testID={copyIds.card(item.qv_order_id)} style={styles.card}>
      <TouchableOpacity onPress={open('detail')}>
        {states.length > 0 && <Text style={styles.status}>{states.join(' & ')}</Text>}
        <Maker bot={item} />
        <View style={styles.name}>
          <IconCoinMarket target={base} size={22} />
          <Text style={styles.title} numberOfLines={1}>
            {item.bot_name}
          </Text>
          <Text style={styles.pair}>{`${base}/${quote}`}</Text>
        </View>
        <View style={styles.returns}>{item.overView ? <Returns bot={item} /> : <AskedReturns bot={item} />}</View>
        <View style={styles.copies}>
          <Text style={styles.small}>{$st('copy_count', { count: item.invest_num })}</Text>
          {item.invest_num > 0 && (
            <Text style={styles.small}>{amountText(item.invest_num_amount, item.investment_token)}</Text>
          )}
        </View>
        {guide && (
          <View style={styles.guide}>
            <Text style={styles.guideText}>{guide}</Text>
          </View>
        )}
        {Recent && !!item.feed_list?.length && (
          <View style={styles.recent}>
            <Recent bot={item} />
          </View>
        )}
      </TouchableOpacity>
      {item.footer && <Footer bot={item} footer={item.footer} />}
      <View style={styles.actions}>
        <TouchableOpacity testID={copyIds.comment} hitSlop={8} style={styles.comment} onPress={open('comment')}>
          <Icon name="comment" size={20} color={theme.accentSub} />
          <Text style={styles.small}>{item.discuss_count || $st('copy_card_comment')}</Text>
        </TouchableOpacity>
        <PButton
          small
          type="cancelV2"
          style={styles.button}
          text={action}
          accessibilityLabel={`${action}: ${item.bot_name}`}
          onPress={open('copy')}
        />
      </View>
    </View>
  );
});
