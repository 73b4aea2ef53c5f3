/*
 * Asks for the newest few deeds of a bot and shows them in a section, with the waiting card above
 * it. A link to the page with all deeds appears if the total exceeds what fits here. Nothing is
 * drawn until an answer with deeds is there, so the waiting card depends on that answer too.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useAnswer } from '@/lib/common/streamHooks';
import { feedCalls } from '@/lib/trade/api/feedCalls';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Text } from '@/ui/text/Text';
import { feedIds } from '../testIds';
import { DeedRow } from './DeedRow';
import { WaitingCard } from './WaitingCard';

/**
 * Serves both as the number of deeds asked for and as the limit for the link, which must agree: a
 * total of 3 shows no link, a total of 4 does.
 */
const SHOWN = 3;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    section: { marginHorizontal: 12, marginBottom: 12, padding: 16, borderRadius: 16, backgroundColor: theme.card },
    head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: theme.accent },
    all: { fontSize: 13, lineHeight: 18, color: theme.primary },
  });

/** Section that tells what users did with a bot lately. */
export default function LatestDeeds({ bot }: { bot: WireCopyBot }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { qv_order_id, qv_order_type, invest_num, order_status } = bot;
  // The key holds `invest_num` and `order_status` besides the id, so a change in either makes it a
  // different question and deeds fetched before the change aren't taken for its answer.
  const { data } = useAnswer(`deeds ${qv_order_id} ${invest_num} ${order_status}`, () =>
    feedCalls.queryOrderFeedListByOrderId(bot, false, undefined, SHOWN),
  );
  // Covers a missing answer and an empty list alike, so no empty frame with a title is left on the
  // page.
  if (!data?.items.length) return null;
  return (
    <>
      <WaitingCard bot={bot} />
      <View style={styles.section}>
        <View style={styles.head}>
          <Text style={styles.title}>{$st('feed_latest')}</Text>
          {data.total > SHOWN && (
            <TouchableOpacity
              testID={feedIds.allDeeds}
              hitSlop={10}
              onPress={() => navigate('BotFeedListPage', { qv_order_id, qv_order_type })}
            >
              <Text style={styles.all}>{$st('feed_latest_all')}</Text>
            </TouchableOpacity>
          )}
        </View>
        {data.items.map((deed) => (
          <DeedRow key={deed.feed_id} deed={deed} />
        ))}
      </View>
    </>
  );
}
