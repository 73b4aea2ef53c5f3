/*
 * Lays out one deed in a row: avatar, name above the sentence, and the time since at the end. The
 * sentence comes from `deedText`, which is given the deed with its `type` set to the order type
 * from the bot's data, or to undefined if the deed carries no such data. An empty name is replaced
 * like a missing one.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { WireFeedPost } from '@/lib/trade/wireFeed';
import { PersonName } from '@/ui/layout/PersonName';
import { Text } from '@/ui/text/Text';
import { deedText } from '../posts/deedText';
import { useTimeAgo } from '../posts/useTimeAgo';
import { WriterAvatar } from '../posts/WriterAvatar';

/**
 * The middle column takes the room that avatar and time leave, and may shrink below the width of
 * its texts, so a long sentence wraps instead of pushing the time out.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 12 },
    texts: { flex: 1, minWidth: 0 },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    text: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Row that tells what a user did with a bot, such as copying it or adding money. */
export function DeedRow({ deed }: { deed: WireFeedPost }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const ago = useTimeAgo(deed.create_time);
  return (
    <View style={styles.row}>
      <WriterAvatar writer={deed} />
      <View style={styles.texts}>
        <PersonName expertId={deed.kol_user_id} name={deed.nick_name || $st('feed_someone')} style={styles.name} />
        <Text style={styles.text}>{deedText({ ...deed, type: deed.trading_bot_data?.qv_order_type }, $st)}</Text>
      </View>
      <Text style={styles.text}>{ago}</Text>
    </View>
  );
}
