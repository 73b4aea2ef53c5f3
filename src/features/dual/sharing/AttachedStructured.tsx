/*
 * Draws the investment attached to a post as a compact row with its icon, title and end time. The
 * attached parameters are first read back into a product, and what can't be read is not drawn. The
 * row takes one of two forms around the same content: pressable, which passes the attachment to
 * the copy flow, or plain, for a post with its own action or one drawn on a picture.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { readPostedStructured } from '@/lib/earn/structuredPost';
import type { PostOrderParams } from '@/lib/trade/wireExperts';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { Text } from '@/ui/text/Text';
import { useDualOrderTitle } from '../orders/orderTitle';
import { DualCoinIcon } from '../parts/DualCoinIcon';
import { useEndText } from '../parts/times';
import { dualShareIds } from '../testIds';
import { useStructuredCopy } from './useStructuredCopy';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 56,
      marginTop: 10,
      paddingHorizontal: 12,
      paddingVertical: 8,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderRadius: 12,
      backgroundColor: theme.bgSub,
    },
    texts: { flex: 1, minWidth: 0 },
    title: { fontSize: 14, lineHeight: 19, fontWeight: '700', color: theme.accent },
    text: { fontSize: 12, lineHeight: 16, color: theme.accentSub },
  });

interface Props {
  attached: PostOrderParams;
  /** Button at the right end, for the author of the post. Without it, a press opens the product. */
  action?: ReactNode;
  /** The post is drawn on a picture, where nothing can be pressed. */
  isPicture?: boolean;
}

/** An investment that is attached to a post: its terms, and a link to the same product. */
export default function AttachedStructured({ attached, action, isPicture = false }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  const titleOf = useDualOrderTitle();
  const endText = useEndText();
  const open = useStructuredCopy();
  const posted = readPostedStructured(attached);
  // This return has to stay below the hooks: React needs them called in the same order on each
  // render, even when there is nothing to draw.
  if (!posted) return null;
  const { base, currency, dual_type, strike, expire_time } = posted.product;
  // Built once for both forms of the row, so they can't drift apart. An ended product changes only
  // the wording of the time; the row can still be pressed.
  const content = (
    <>
      <DualCoinIcon base={base} currency={currency} dual_type={dual_type} />
      <View style={styles.texts}>
        <Text style={styles.title}>{titleOf({ base, currency, dual_type, strike })}</Text>
        <Text style={styles.text}>
          {$st(posted.hasEnded ? 'dual_post_ended' : 'dual_post_ends', { time: endText(expire_time) })}
        </Text>
      </View>
    </>
  );
  // The plain form has no press handler of its own, so a press on the action doesn't open the
  // product as well. On a picture without an action, nothing follows the content.
  if (action || isPicture) {
    return (
      <View style={styles.row}>
        {content}
        {action}
      </View>
    );
  }
  // The copy flow gets the attachment as it came with the post, not the product read from it
  // above.
  return (
    <TouchableOpacity testID={dualShareIds.posted} style={styles.row} onPress={() => open(attached)}>
      {content}
      <Icon name="chevronRight" size={18} color={theme.secondary} />
    </TouchableOpacity>
  );
}
