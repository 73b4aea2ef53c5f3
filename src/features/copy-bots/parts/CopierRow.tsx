import { StyleSheet, View } from 'react-native';
import { getHostConfig } from '@/core/host/HostConfig';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { WireCopier } from '@/lib/trade/wireCopyTrade';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { Text } from '@/ui/text/Text';
import { copyIds } from '../testIds';
import { Place } from './Place';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
    name: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    amount: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
  });

/** Somebody who has copied a bot, and how much they have put into that. */
export function CopierRow({ copier, index }: { copier: WireCopier; index: number }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { avatar, nick_name, total, investment_token } = copier;
  return (
    <View testID={copyIds.copier} style={styles.row}>
      <Place index={index} />
      <UserAvatar url={avatar ? `${getHostConfig().avatarHost}/${avatar}` : undefined} size={28} />
      <Text style={styles.name} numberOfLines={1}>
        {nick_name || $st('copy_without_name')}
      </Text>
      <Text style={styles.amount}>{amountText(total, investment_token)}</Text>
    </View>
  );
}
