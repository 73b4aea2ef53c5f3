import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { now } from '@/lib/common/serverTime';
import { useLatest } from '@/lib/common/streamHooks';
import { type CopyBot, copyTradeReads } from '@/lib/trade/api/copyTradeReads';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { ownSize } from '@/ui/text/ownSize';
import { Text } from '@/ui/text/Text';
import { returnsOf } from '../headline';
import { copyIds } from '../testIds';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: 16 },
    return: { flex: 1 },
    value: { fontSize: 24, lineHeight: 32, fontWeight: '700', ...ownSize },
    title: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
  });

/** Returns of a bot. All have the same size, so that a loss isn't overlooked beside a gain. */
export function Returns({ bot }: { bot: CopyBot }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  return (
    <View style={styles.row}>
      {returnsOf(bot, $st, now()).map(({ name, title, value }) => (
        <View key={name} accessible testID={copyIds.return(name)} style={styles.return}>
          <Text style={[styles.value, { color: colorOf(value) }]}>{value}</Text>
          <Text style={styles.title}>{title}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * Returns that sum up a bot whose record came without them. They are asked for again with each new record of the bot,
 * and stay until new ones are there.
 */
export function AskedReturns({ bot }: { bot: WireCopyBot }) {
  const asked = useMemo(() => copyTradeReads.queryBotStatisticOverview(bot), [bot]);
  const overView = useLatest(asked, bot.qv_order_id);
  return <Returns bot={{ ...bot, overView }} />;
}
