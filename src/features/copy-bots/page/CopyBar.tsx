/*
 * Bar at the bottom of a bot's page, with up to two buttons side by side. Whether the bot is open
 * and of a kind that can be copied decides about the copy button, and whether the user has a
 * submitted copy decides about the button that adds money. The two are independent, so a closed
 * bot with a submitted copy still has a bar.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGotoSignInOrSignUp } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useAppSelector } from '@/core/store/AppState';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { canBeCopied } from '@/lib/trade/api/copyTerms';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { BotOrderStatus, type WireCopyBot } from '@/lib/trade/wireCopyTrade';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { PButton } from '@/ui/buttons/PButton';
import { useCopySheet } from '../sheets/useCopySheet';
import { copyIds } from '../testIds';
import { addToCopy, useChosenCopy } from './chooseCopy';

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      gap: 12,
      paddingHorizontal: 14,
      paddingTop: 10,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
      backgroundColor: theme.bg,
    },
    button: { flex: 1 },
  });

interface Props {
  bot: WireCopyBot;
  copies: readonly BotOrder[];
}

/** Buttons that copy the bot, or add money to the user's copy. */
export function CopyBar({ bot, copies }: Props) {
  const styles = useStyle(createStyles);
  const { bottom } = useSafeAreaInsets();
  const $st = useStr();
  const withCopy = useChosenCopy();
  const openSheet = useCopySheet();
  const goToSignIn = useGotoSignInOrSignUp();
  // Read from the store on each render, so a press on the copy button after signing in opens the
  // sheet instead of leading to the sign-in again.
  const isSignedIn = useAppSelector(({ accountInfo }) => accountInfo.userId !== undefined);
  const canCopy = bot.order_status === BotOrderStatus.open && canBeCopied(bot.qv_order_type);
  // Copies in another state, such as canceling, can't receive money. This list, not copies, goes
  // to withCopy, so such a copy can't be chosen there either.
  const running = copies.filter(({ state }) => state === ExchangeOrderStatus.submitted);
  // This return has to stay below the hooks, because React needs the same hooks on each render
  // while the bar comes and goes.
  if (!canCopy && running.length === 0) return null;
  return (
    <View style={[styles.bar, { paddingBottom: bottom + 12 }]}>
      {running.length > 0 && (
        <PButton
          type="cancelV2"
          style={styles.button}
          testID={copyIds.add}
          text={$st('copy_add_money')}
          onPress={() => withCopy(running, addToCopy)}
        />
      )}
      {canCopy && (
        <PButton
          type="primary"
          style={styles.button}
          testID={copyIds.copy}
          text={$st(running.length > 0 ? 'copy_once_more' : 'copy_trade_action')}
          onPress={() => (isSignedIn ? openSheet(bot) : goToSignIn())}
        />
      )}
    </View>
  );
}
