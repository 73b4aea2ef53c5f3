/*
 * Lets experts pick one of their running bots for a post. The list holds the bot kinds in
 * PostSupportBots, and a tap on a row opens a sheet with that bot's facts. Only the sheet's OK
 * button makes the choice: the bot is turned into post parameters, handed to the setSelectBot
 * callback from the route, and the page goes back. The page keeps no choice of its own, so the
 * writing page holds the result.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { useRunningBots } from '@/core/orders/liveOrderHooks';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { botTitle, nameOfBot, useLastingText } from '@/features/bots';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { useGoBack } from '@/ui/headers/NavigationHeader';
import { Icon } from '@/ui/icons/Icon';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { refreshStateOf } from '@/ui/lists/refreshStateOf';
import { useSheetWithUI } from '@/ui/sheets/useSheetWithUI';
import { Text } from '@/ui/text/Text';
import { expertIds } from '../testIds';
import { attachedBot, PostSupportBots } from '../writing/attachedBot';
import { BotFacts } from '../writing/BotFacts';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { padding: 12, gap: 10 },
    tips: { paddingHorizontal: 4, paddingBottom: 4, fontSize: 13, lineHeight: 18, color: theme.accentSub },
    row: {
      minHeight: 64,
      paddingHorizontal: 14,
      paddingVertical: 10,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      borderRadius: 14,
      backgroundColor: theme.card,
    },
    texts: { flex: 1, minWidth: 0 },
    title: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/**
 * A component of its own because useLastingText is a hook, which can't be called from the list's
 * renderItem callback.
 */
function BotRow({ bot, onPress }: { bot: BotOrder; onPress: () => void }) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // This is a translation key, not text to show. It can be missing; the second line then leaves it
  // out along with its dot and shows only how long the bot has been running.
  const name = nameOfBot(bot);
  const lasting = useLastingText(bot, true);
  return (
    <TouchableOpacity testID={expertIds.bot(bot.id)} style={styles.row} onPress={onPress}>
      <IconCoinMarket target={bot.base} size={32} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {botTitle(bot)}
        </Text>
        <Text numberOfLines={1} style={styles.text}>
          {[name && $st(name), lasting].filter(Boolean).join(' · ')}
        </Text>
      </View>
      <Icon name="chevronRight" size={18} color={theme.secondary} />
    </TouchableOpacity>
  );
}

/** Lists an expert's own running bots, to attach one to a post. */
export default function ContentPostChooseBotList() {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const goBack = useGoBack();
  const { open } = useSheetWithUI();
  // The writing page passes a function that stores the chosen attachment in its own state.
  const { setSelectBot } = useRouteParams<'ContentPostChooseBotList'>();
  // While the data is undefined the list gets an empty array, and the refresh state made from the
  // same object tells it how the loading stands.
  const bots = useRunningBots({ orderTypes: PostSupportBots });
  // A tap on a row doesn't choose yet; it opens a sheet in which the user looks at the bot and
  // confirms.
  const choose = (bot: BotOrder) =>
    open({
      title: botTitle(bot),
      getContent: () => <BotFacts bot={bot} />,
      cancelText: $st('button_not_now'),
      okText: $st('expert_add_to_post'),
      // Closes the sheet only, so the user is back in the list and can look at another bot.
      onCancel: ({ onClose }) => onClose(),
      // The sheet closes first, since it was opened on top of the page that is about to go.
      onOk: ({ onClose }) => {
        onClose();
        // Hands over the parameters that a post carries, not the live bot order. It runs before
        // going back, so the writing page already has the attachment when it shows again.
        setSelectBot?.(attachedBot(bot));
        goBack();
      },
    });
  return (
    <TitledPage title={$st('content_post_choose_bot_order')}>
      <RefreshFlatList
        data={(bots.data ?? []) as readonly BotOrder[]}
        refreshState={refreshStateOf(bots)}
        onHeaderRefresh={bots.reload}
        keyExtractor={({ id }) => id}
        contentContainerStyle={styles.list}
        footerEmptyDataText={$st('content_post_select_bot_list_empty_tips')}
        ListHeaderComponent={<Text style={styles.tips}>{$st('content_post_select_bot_list_tips')}</Text>}
        renderItem={({ item }) => <BotRow bot={item} onPress={() => choose(item)} />}
      />
    </TitledPage>
  );
}
