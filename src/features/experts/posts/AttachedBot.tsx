/*
 * Draws one row for the bot attached to a post: an icon, a title with the kind of bot below it,
 * and at the right whatever button the caller passes in. All of it is worked out from the order's
 * pairs and type on each render, so the row keeps no state. Attachment uses it for orders that are
 * neither a dual investment nor an activity.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { existingBotsOf } from '@/features/bots';
import { AttachedType, type PostOrderParams } from '@/lib/trade/wireExperts';
import { IconCoinMarket } from '@/ui/coins/IconCoinMarket';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { expertIds } from '../testIds';

const MOST_COINS = 3;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 44,
      marginTop: 10,
      paddingLeft: 12,
      paddingRight: 6,
      paddingVertical: 6,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 12,
      backgroundColor: theme.bgSub,
    },
    texts: { flex: 1, minWidth: 0 },
    pair: { fontSize: 14, lineHeight: 19, fontWeight: '700', color: theme.accent },
    kind: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

interface Props {
  order: PostOrderParams;
  /** Name of what is attached, if it isn't a bot. */
  name?: string;
  /** Button at the right end. */
  action?: ReactNode;
}

/** The bot that is attached to a post. */
export function AttachedBot({ order: { pairs, order_type: type }, name, action }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // Holds a key for $st, not finished text. If existingBotsOf finds nothing for the type, the
  // second line is left out.
  const kind = type === AttachedType.structured ? 'expert_dual' : existingBotsOf(type)?.name;
  const [first] = pairs;
  const coins = pairs.map(({ base }) => base);
  // A given name wins over the pairs. Otherwise the bases of several pairs are joined, three at
  // most: BTC, ETH, SOL and XRP become "BTC/ETH/SOL…", while the single pair of BTC and USDT
  // becomes "BTC/USDT". Without pairs the title is undefined and isn't drawn.
  const title =
    name ??
    (coins.length > 1
      ? coins.slice(0, MOST_COINS).join('/') + (coins.length > MOST_COINS ? '…' : '')
      : first && `${first.base}/${first.quote}`);
  return (
    <View testID={expertIds.attachedBot} style={styles.row}>
      {first && coins.length === 1 ? (
        <IconCoinMarket target={first.base} size={26} />
      ) : (
        <Icon name="pieChart" size={24} />
      )}
      <View style={styles.texts}>
        {title && (
          <Text numberOfLines={1} style={styles.pair}>
            {title}
          </Text>
        )}
        {kind && (
          <Text numberOfLines={1} style={styles.kind}>
            {$st(kind)}
          </Text>
        )}
      </View>
      {action}
    </View>
  );
}
