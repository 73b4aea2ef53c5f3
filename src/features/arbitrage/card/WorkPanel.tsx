import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { usePageFocused } from '@/core/PageFocusManager';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { type BotBodyProps, type Desk, useDesk } from '@/features/bots';
import { fundingRateText, useFundingRateOf } from '@/lib/bot-trading/arbitrage/fundingRates';
import { isAnyGap, isClosingNext, limitOfBot } from '@/lib/bot-trading/arbitrage/gapLimit';
import { gapText, useFSAPriceGap } from '@/lib/bot-trading/arbitrage/priceGap';
import { percentText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { FsaTaskType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import { TouchableOpacity } from '@/ui/buttons/TouchableOpacity';
import { Icon, type IconName } from '@/ui/icons/Icon';
import { StackBottomSheetType } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import {
  type ArbitrageBot,
  type CoinArbitrage,
  changeOf,
  isUsdtMargined,
  limitedBotOf,
  swapOf,
  type UsdtArbitrage,
} from '../arbitrageBot';
import { FSAPriceGapSheet } from '../gap/FSAPriceGapSheet';
import { interruptArbitrage } from '../life/endWork';
import { arbitrageIds } from '../testIds';

const { openPosition, adjustPosition, closePosition, addPosition, reducePosition } = OrderInnerStatus;
const TRADING: readonly (OrderInnerStatus | undefined)[] = [
  openPosition,
  adjustPosition,
  closePosition,
  addPosition,
  reducePosition,
];

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    text: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: theme.accentSub },
    now: { fontWeight: '700', color: theme.accent },
    buttons: { flexDirection: 'row', gap: 10 },
    button: {
      height: 36,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: 12,
      borderRadius: 18,
      backgroundColor: theme.c_F2F4F7_26282C,
    },
    buttonText: { fontSize: 13, fontWeight: '500', color: theme.accent },
  });

/** The price gap, the limit that counts now, and whether the bot has to wait because of it. */
function useGapOfWork(bot: ArbitrageBot, isActive: boolean) {
  const limited = limitedBotOf(bot);
  const isClosing = isClosingNext(limited);
  const limit = new SafeDecimal(limitOfBot(limited));
  const gap = useFSAPriceGap(bot, swapOf(bot), !isClosing, isActive);
  const isWaiting = gap && (isClosing ? gap.mul(100).gt(limit) : gap.mul(100).lt(limit));
  return { gap, limit, isClosing, isWaiting };
}

/** Current price gap, beside the limit at which the bot trades. */
function GapOfWork({ bot, isActive }: { bot: UsdtArbitrage; isActive: boolean }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { gap, limit, isClosing, isWaiting } = useGapOfWork(bot, isActive);
  const value = percentText(limit);
  return (
    <View>
      <Text testID={arbitrageIds.gapNow} style={styles.text}>
        {$st('cross_time_price_offset_now')} <Text style={styles.now}>{gapText(gap)}</Text>
        {isWaiting && ` · ${$st('fsa_order_adjust_position_tip')}`}
      </Text>
      <Text testID={arbitrageIds.limitNow} style={styles.text}>
        {isAnyGap(limit)
          ? $st('fsa_trades_at_any_gap')
          : $st(isClosing ? 'fsa_trades_below' : 'fsa_trades_above', { value })}
      </Text>
    </View>
  );
}

/**
 * Next funding rate of a coin-margined bot, and why it waits. Its limit can't change while it buys, so none is shown.
 */
function FundingOfWork({ bot, isActive }: { bot: CoinArbitrage; isActive: boolean }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { isWaiting } = useGapOfWork(bot, isActive);
  const funding = useFundingRateOf(bot.base, { coinMargined: true, enabled: isActive });
  return (
    <View>
      <Text style={styles.text}>
        {$st('fsa_order_next_rate')} <Text style={styles.now}>{fundingRateText(funding?.last_funding_fee_rate)}</Text>
      </Text>
      {isWaiting && <Text style={styles.text}>{$st('cmfsa_waits_for_gap')}</Text>}
    </View>
  );
}

const openGapSheet = (bot: ArbitrageBot, desk: Desk): void =>
  desk.sheet.present(StackBottomSheetType.custom, <FSAPriceGapSheet bot={bot} desk={desk} />, ['80%'], {
    enableContentPanningGesture: false,
  });

/**
 * Panel on the card of a bot that trades. The bot may wait for its price gap, so the user can change the limit or
 * interrupt the bot.
 */
export function WorkPanel({ bot, visible }: BotBodyProps<'fsa' | 'cm_fsa'>) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const desk = useDesk();
  const isActive = usePageFocused() && visible;
  const isLowering = isUsdtMargined(bot) && bot.exchangeFSAOrder.currentTask === FsaTaskType.reduceLeverage;
  // A bot that is being stopped trades only once its position closes.
  const isTrading =
    bot.state === ExchangeOrderStatus.canceling ? bot.innerStatus === closePosition : TRADING.includes(bot.innerStatus);
  if (!isTrading || isLowering) return null;
  const button = (testID: string, icon: IconName, text: string, onPress: () => void) => (
    <TouchableOpacity testID={testID} accessibilityRole="button" hitSlop={4} style={styles.button} onPress={onPress}>
      <Icon name={icon} size={16} />
      <Text style={styles.buttonText}>{text}</Text>
    </TouchableOpacity>
  );
  // The limit of a coin-margined bot only changes while it sells: a bot that waits to sell must not keep the user's
  // money for ever.
  const changesGap = isUsdtMargined(bot) || isClosingNext(limitedBotOf(bot));
  return (
    <>
      {isUsdtMargined(bot) ? (
        <GapOfWork bot={bot} isActive={isActive} />
      ) : (
        <FundingOfWork bot={bot} isActive={isActive} />
      )}
      <View style={styles.buttons}>
        {changesGap && button(arbitrageIds.changeGap, 'sliders', $st('fsa_change_gap'), () => openGapSheet(bot, desk))}
        {changeOf(bot) &&
          button(arbitrageIds.interrupt, 'stop', $st('fsa_interrupt'), () => interruptArbitrage(bot, desk))}
      </View>
    </>
  );
}
