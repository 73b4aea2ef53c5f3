/*
 * Shows a bot's id, kind, pair, start and running time as rows, with a button that copies the id.
 * Everything comes from the route's parameters, so the page requests nothing from the server
 * itself. The page component turns the parameters into titled rows, and the view below only lays
 * them out. The running time is the one value that changes while the page is open.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { DateFormatter, useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { now } from '@/lib/common/serverTime';
import { copyText } from '@/platform/clipboard';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { TitledPage } from '@/ui/layout/TitledPage';
import { toast } from '@/ui/overlays/toast';
import { Text } from '@/ui/text/Text';
import { existingBotsOf } from '../kinds';
import { botIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    list: { paddingHorizontal: 16, paddingTop: 16 },
    row: {
      minHeight: 72,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 16,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
    },
    texts: { flex: 1 },
    title: { fontSize: 15, lineHeight: 20, fontWeight: '700', color: theme.accent },
    value: { marginTop: 4, fontSize: 14, lineHeight: 19, color: theme.accentSub },
    button: {
      height: 32,
      justifyContent: 'center',
      paddingHorizontal: 16,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: theme.divider,
    },
    buttonText: { fontSize: 13, fontWeight: '500', color: theme.accent },
  });

interface Row {
  /**
   * Also serves as the React key of the row, so two rows of a list must not share a title.
   */
  title: string;
  value: string;
  action?: { title: string; run: () => void };
}

function BotAboutView({ rows }: { rows: readonly Row[] }) {
  const styles = useStyle(createStyles);
  return (
    <ScrollView contentContainerStyle={styles.list}>
      {rows.map(({ title, value, action }) => (
        <View key={title} style={styles.row}>
          <View style={styles.texts}>
            <Text style={styles.title}>{title}</Text>
            <Text selectable style={styles.value}>
              {value}
            </Text>
          </View>
          {action && (
            <TouchableOpacity
              testID={botIds.copyId}
              accessibilityRole="button"
              hitSlop={8}
              style={styles.button}
              onPress={action.run}
            >
              <Text style={styles.buttonText}>{action.title}</Text>
            </TouchableOpacity>
          )}
        </View>
      ))}
    </ScrollView>
  );
}

/** Time since the bot's start, until its end or now: "02d03h15m09s". */
function useWorked(start: number, end: number | undefined): string {
  const $st = useStr();
  // The clock stands still once the bot has ended, and while the page is out of focus. An end of 0
  // counts as no end, here and in the `||` below.
  const isTicking = usePageFocused() && !end;
  // Timestamps are in milliseconds. Rounding down to whole seconds makes the value change once a
  // second: 184,509,700 ms give 184,509 s, which is 2 days, 3 hours, 15 minutes and 9 seconds.
  const seconds = useEverySecond(() => Math.floor(((end || now()) - start) / 1000), isTicking);
  const { day, hour, minute, second } = DateFormatter.getFormatTimeLasting(seconds * 1000);
  // Padding only fills up to two digits: 2 days become "02", while 120 days stay "120".
  return [
    [day, $st('grid_order_lasting_day')],
    [hour, $st('grid_order_lasting_hour')],
    [minute, $st('grid_order_lasting_minute')],
    [second, $st('grid_order_lasting_second')],
  ]
    .map(([count, unit]) => `${String(count).padStart(2, '0')}${unit}`)
    .join('');
}

/** Facts that tell a bot apart from others: for its owner, and for support. */
export default function BotAboutPage() {
  const $st = useStr();
  const dates = useDateFormatter();
  // `close_time` is undefined for a running bot, as `aboutOperation` sends it. That both keeps the
  // time counting and picks the title of its row. The bot's name stays inside `bot`, so that
  // `name` below is free for the resolved one.
  const { id = '', orderType = '', timestamp = 0, base, quote, close_time, ...bot } = useRouteParams<'BotAboutPage'>();
  const worked = useWorked(timestamp, close_time);
  // The name sent along is more exact, since it can depend on the bot's record or form. Without it
  // the general name of the kind is used, and a type that isn't registered ends as the unknown
  // figure.
  const name = bot.name ?? existingBotsOf(orderType)?.name;
  const copy = async () => {
    // The message waits for the clipboard's answer and shows only if that is truthy.
    if (await copyText(id)) toast($st('copy_Tips'));
  };
  return (
    <TitledPage title={$st('copy_bot_mine_bot_about')}>
      <BotAboutView
        rows={[
          {
            title: $st('copy_bot_about_order_id'),
            value: id,
            action: { title: $st('button_copy'), run: () => void copy() },
          },
          { title: $st('copy_bot_about_deal_tool'), value: name ? $st(name) : UNKNOWN_FIGURE },
          { title: $st('copy_bot_about_deal_kinds'), value: `${base}/${quote}` },
          { title: $st('signal_timeline_open_time'), value: dates.year_second(timestamp) },
          { title: $st(close_time ? 'lasting_closed' : 'copy_bot_about_lasting'), value: worked },
        ]}
      />
    </TitledPage>
  );
}
