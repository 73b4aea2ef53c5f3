/*
 * Draws the box for a bot inside a post. It starts with what the post says and changes to the
 * bot's live record once that is read, which then decides the name, the state, the figures and the
 * button. The box and its button both open the bot's page through the same handler. Figures appear
 * only for a known bot that the user hasn't copied.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { BotOrderStatus, type WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { PButton } from '@/ui/buttons/PButton';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { TagView } from '@/ui/text/TagView';
import { Text } from '@/ui/text/Text';
import { openCopyBot } from '../openCopyBot';
import { useCopyBot } from '../page/useCopyBot';
import { copyIds } from '../testIds';
import { PerformanceView } from './PerformanceView';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    box: { marginTop: 10, padding: 12, borderRadius: 12, borderWidth: 1, borderColor: theme.divider, gap: 10 },
    content: { gap: 8 },
    name: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    title: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: '700', color: theme.accent },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    tags: { flexDirection: 'row', flexWrap: 'wrap', margin: -2 },
    copies: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  });

/** The bot as the post describes it. */
type ToldBot = Pick<WireCopyBot, 'qv_order_id' | 'qv_order_type' | 'bot_name' | 'is_copy_trade' | 'order_status'>;

interface Props {
  /**
   * Enough to draw the name, state and button and to open the page before any answer has come.
   */
  trading_bot_data: ToldBot;
  /**
   * Removes only the button; a press on the box still opens the bot.
   */
  hideCheckBotButton?: boolean;
  /** Called when the user opens the bot's page. */
  onOpen?: () => void;
}

/** Returns of another user's bot, for users who haven't copied it yet. */
function Record({ bot }: { bot: CopyBot }) {
  // Tags and copy figures are for running bots, while the performance is drawn for stopped ones
  // too. With no investors the count is still shown, but the amount is left out.
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Any status other than close counts as running, here and in the box itself.
  const isRunning = bot.order_status !== BotOrderStatus.close;
  return (
    <>
      {isRunning && bot.bot_tag.length > 0 && (
        <View style={styles.tags}>
          {bot.bot_tag.map(({ title }) => (
            <TagView key={title} tag={{ title }} />
          ))}
        </View>
      )}
      <PerformanceView bot={bot} />
      {isRunning && (
        <View style={styles.copies}>
          <Text style={styles.small}>{$st('copy_count', { count: bot.invest_num })}</Text>
          {bot.invest_num > 0 && (
            <Text style={styles.small}>{amountText(bot.invest_num_amount, bot.investment_token)}</Text>
          )}
        </View>
      )}
    </>
  );
}

/** Current state of the bot that a post is about. Until that is known, the post's own record of the bot is shown. */
export default function CopyBotOverview({ trading_bot_data: told, hideCheckBotButton = false, onOpen }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Keeps reading while the box is mounted, so a bot that stops meanwhile changes to its closed
  // state without a reload. The data stays undefined until a first reading succeeds.
  const { data: known } = useCopyBot({ qvOrderId: told.qv_order_id, qvOrderType: told.qv_order_type });
  // All three values come from the same source, never a mix. If the post says "open" and the
  // record says "close", the box shows the bot as stopped and the button goes away.
  const { bot_name, is_copy_trade: isCopied, order_status } = known ?? told;
  const isRunning = order_status !== BotOrderStatus.close;
  // onOpen runs first, before the page opens. The post's own data serves as a fallback, so a press
  // works even while the record is unknown or can't be read.
  const open = () => {
    onOpen?.();
    openCopyBot(known ?? told, 'feed');
  };
  // Being closed comes before being copied: a stopped copy is labelled as closed. For a running
  // bot that isn't copied this is false, and no label is drawn.
  const state = isRunning ? isCopied && $st('copy_bot_is_copy_trade') : $st('copy_bot_order_closed');
  return (
    <View testID={copyIds.overview} style={styles.box}>
      <TouchableOpacity accessibilityRole="link" style={styles.content} onPress={open}>
        <View style={styles.name}>
          {known?.params && <IconCoinMarket target={known.params.base} size={20} />}
          <Text numberOfLines={1} style={styles.title}>
            {bot_name}
          </Text>
          {state && <Text style={styles.small}>{state}</Text>}
          <Icon name="chevronRight" size={16} color={theme.accentSub} />
        </View>
        {known && !isCopied && <Record bot={known} />}
      </TouchableOpacity>
      {isRunning && !hideCheckBotButton && (
        <PButton
          small
          block
          type="cancelV2"
          text={$st(isCopied ? 'button_check_my_copy_bot' : 'button_look_at_bot')}
          onPress={open}
        />
      )}
    </View>
  );
}
