import { StyleSheet, View } from 'react-native';
import { getHostConfig } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { now } from '@/lib/common/serverTime';
import type { WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { Text } from '@/ui/text/Text';
import { daysOf } from '../headline';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    texts: { flex: 1, minWidth: 0 },
    name: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
    age: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

/** Who runs a bot, and for how long it has run. */
export function Maker({ bot, size = 36 }: { bot: WireCopyBot; size?: number }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const days = daysOf(bot, now());
  return (
    <View style={styles.row}>
      <UserAvatar url={bot.avatar ? `${getHostConfig().avatarHost}/${bot.avatar}` : undefined} size={size} />
      <View style={styles.texts}>
        <Text style={styles.name} numberOfLines={1}>
          {bot.nick_name}
        </Text>
        <Text style={styles.age}>{$st('copy_running_days', { days })}</Text>
      </View>
    </View>
  );
}
