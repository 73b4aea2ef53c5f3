/*
 * Draws one line of a ranking: place, avatar, name and an amount. The caller says whether the
 * amount is an investment or a profit, which changes its sign and colour but not where it is read
 * from.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { avatarPicture } from '@/core/pictures/pictureAddress';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { WireCopier } from '@/lib/trade/wireCopyTrade';
import { UserAvatar } from '@/ui/layout/UserAvatar';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { Text } from '@/ui/text/Text';
import { nameOf } from '../headline';
import { copyIds } from '../testIds';
import { Place } from './Place';

/**
 * The name takes the width that is left and is cut to one line, so a long name doesn't push the
 * amount out of the row.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
    name: { flex: 1, fontSize: 14, lineHeight: 20, color: theme.accent },
    amount: { fontSize: 14, lineHeight: 20, fontWeight: '500', color: theme.accent },
  });

interface Props {
  copier: WireCopier;
  /**
   * Counted from zero: TopCopiers passes the position in its list.
   */
  index: number;
  /** The row shows the user's profit instead of their investment. */
  isProfit?: boolean;
}

/** Row of a user who has copied a bot, with their investment or their profit. */
export function CopierRow({ copier, index, isProfit = false }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const colorOf = useGainColor();
  const { avatar, total, investment_token } = copier;
  // Both kinds of ranking carry their figure in total, so isProfit must match the list the copier
  // came from. The sign option is set for profits alone, and the gain colour is then chosen from
  // this formatted text.
  const amount = amountText(total, investment_token, { sign: isProfit });
  return (
    <View testID={copyIds.copier} style={styles.row}>
      <Place index={index} />
      <UserAvatar url={avatarPicture(avatar)} size={28} />
      <Text style={styles.name} numberOfLines={1}>
        {nameOf(copier, $st)}
      </Text>
      <Text style={[styles.amount, isProfit && { color: colorOf(amount) }]}>{amount}</Text>
    </View>
  );
}
