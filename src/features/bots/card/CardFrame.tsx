import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { useBotView } from '../hooks/useBotView';
import { existingBotsOf } from '../kinds';
import { BotViewLoading } from '../parts/BotViewLoading';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    card: {
      marginHorizontal: 12,
      marginBottom: 12,
      paddingHorizontal: 14,
      paddingBottom: 14,
      borderRadius: 16,
      backgroundColor: theme.card,
    },
    loading: { height: 150 },
  });

/** Background of a bot's card, for the user's own bots and for those of experts. */
export function CardFrame({ testID, children }: { testID: string; children: ReactNode }) {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.card} testID={testID}>
      {children}
    </View>
  );
}

interface CardFactsProps {
  bot: BotOrder;
  visible: boolean;
  amongCopies?: boolean;
}

/**
 * Body of a bot's card, which depends on the bot's type. Shows a sign of loading at first, which rests while off
 * screen; nothing for types that have no card yet.
 */
export function CardFacts({ bot, visible, amongCopies }: CardFactsProps) {
  const styles = useStyle(createStyles);
  const view = useBotView(bot.orderType);
  if (view) {
    const Body = (amongCopies && view.CopyBody) || view.CardBody;
    return <Body bot={bot} visible={visible} />;
  }
  return existingBotsOf(bot.orderType) ? <BotViewLoading isVisible={visible} style={styles.loading} /> : null;
}
