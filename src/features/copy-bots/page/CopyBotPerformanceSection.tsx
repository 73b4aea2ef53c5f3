/*
 * First card on the page of a bot: who runs it, what it has earned, an optional banner, the number
 * of copies and the chart. The section owns the chosen period. The filter at the bottom changes
 * it, and the chart above it loads the history for the new value.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { CopyBot } from '@/lib/trade/api/copyTradeReads';
import { openURL } from '@/platform/openURL';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { copyReports } from '../copyReports';
import { Maker } from '../parts/Maker';
import { Returns } from '../parts/Returns';
import { copyIds } from '../testIds';
import { CopyBotLineChart } from './CopyBotLineChart';
import { Section } from './Section';
import { StatisticPeriodFilter } from './StatisticPeriodFilter';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    returns: { marginTop: 14 },
    banner: { marginTop: 12, width: '100%', aspectRatio: 2.7, borderRadius: 8 },
    small: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    copies: { marginTop: 6, marginBottom: 10, flexDirection: 'row', justifyContent: 'space-between' },
  });

/** Picture with which the exchange tells about something else. A press opens a web page, if it has one. */
function Banner({ info: { banner_path: uri, banner_uri } }: { info: NonNullable<CopyBot['banner_info']> }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Set once the picture fails to load. The banner then disappears and stays away for as long as
  // it is mounted, instead of leaving an empty box that can be pressed.
  const [isMissing, setMissing] = useState(false);
  const { page, page_type } = banner_uri ?? {};
  // A banner needs both a picture and a page. Without a page it is hidden even if the picture
  // exists.
  if (!uri || !page || isMissing) return null;
  // A page of another type, such as 'app', keeps its picture but can't be pressed, and isn't
  // announced as a link. Its page isn't a web address that openURL could be given.
  const isLink = page_type === 'web';
  return (
    <TouchableOpacity
      testID={copyIds.banner}
      accessibilityRole={isLink ? 'link' : undefined}
      accessibilityLabel={$st('order_feed_data_footer_activity')}
      disabled={!isLink}
      onPress={() => openURL(page)}
    >
      <Image source={{ uri }} style={styles.banner} onError={() => setMissing(true)} />
    </TouchableOpacity>
  );
}

/** Section with a bot's owner, its returns, and how many users copy it. */
export function CopyBotPerformanceSection({ bot }: { bot: CopyBot }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // 0 stands for the whole life of the bot, here as in the chart and the filter, so the page
  // starts with the full history.
  const [period, setPeriod] = useState(0);
  // The amount invested by copies appears next to their number if that number is above 0. With no
  // copies, the count stands alone.
  return (
    <Section>
      <TouchableOpacity
        testID={copyIds.maker}
        accessibilityRole="link"
        onPress={() => {
          // The report is made first, while the bot's page is still the current one. It carries
          // the id and type of the bot, not the maker's id.
          copyReports.maker(bot);
          navigate(MainRouterName.KolPage, { kolUserId: bot.user_id });
        }}
      >
        <Maker isLink bot={bot} />
      </TouchableOpacity>
      <View style={styles.returns}>
        <Returns bot={bot} />
      </View>
      {bot.banner_info && <Banner info={bot.banner_info} />}
      <View style={styles.copies}>
        <Text testID={copyIds.copies} style={styles.small}>
          {$st('copy_count', { count: bot.invest_num })}
        </Text>
        {bot.invest_num > 0 && (
          <Text style={styles.small}>{amountText(bot.invest_num_amount, bot.investment_token)}</Text>
        )}
      </View>
      <CopyBotLineChart bot={bot} period={period} />
      <StatisticPeriodFilter bot={bot} selected={period} onSelect={setPeriod} />
    </Section>
  );
}
