/*
 * Puts together the card of one bot: banner, head, facts, rows for an ended bot, buttons, and an
 * overlay while something is being done to the bot. What differs between kinds comes from the view
 * looked up by order type, which may be missing; the card then shows the shared parts without
 * buttons or overlay. Visibility is read once here and handed down to the parts that need it.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { amountText } from '@/lib/common/figures';
import type { BotOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import { sharedProfit } from '@/lib/trade/profit/orderProfit';
import { queryOrderErrorMessage } from '@/lib/trade/serverErrors/closeReasons';
import { ExchangeOrderStatus } from '@/lib/trade/wireOrderStates';
import { CardOverlay } from '@/ui/loading/CardOverlay';
import { Text } from '@/ui/text/Text';
import { useBotView } from '../hooks/useBotView';
import { RecoverPanel } from '../recover/RecoverPanel';
import { botIds } from '../testIds';
import { CardFacts, CardFrame } from './CardFrame';
import { CopyLine } from './CopyLine';
import { OrderCardActionBar } from './OrderCardActionBar';
import { OrderCardHeadInfo } from './OrderCardHeadInfo';
import { OrderCloseReasonBanner } from './OrderCloseReasonBanner';
import { useIsVisible } from './visibleItems';

/** Place of an overlay on the card: the head stays free. */
const BELOW_HEAD = { top: 58 };

/**
 * `work` fills its parent, so the element an overlay is placed in decides how much of the card it
 * covers.
 */
const createStyles = (theme: Theme) =>
  StyleSheet.create({
    ended: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 12 },
    endedText: { fontSize: 12, lineHeight: 17, color: theme.accentSub },
    note: { marginTop: 12, fontSize: 12, lineHeight: 17, color: theme.accentSub },
    work: { ...StyleSheet.absoluteFill },
  });

interface Props {
  bot: BotOrder;
  /** Whether the card shows a copy on the page of the copied bot. */
  amongCopies?: boolean;
}

/** A bot in a list. It follows prices and the clock only while it is on screen. */
export const BotCard = memo(function BotCard({ bot, amongCopies }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const visible = useIsVisible(bot.id);
  // Undefined as long as there is no view for this order type, hence the optional calls below.
  const view = useBotView(bot.orderType);
  const work = view?.workOf(bot, $st);
  // A bot that is still submitted is not offered recovery, whatever its view would say.
  const recovery = bot.state === ExchangeOrderStatus.submitted ? undefined : view?.recovery?.(bot);
  // Worked out again only when the bot object changes, not on each change of visibility.
  const shared = useMemo(() => sharedProfit(bot), [bot]);
  // `place` comes after the filling style, so a `top` of 58 replaces the 0 and leaves the head
  // uncovered. The kind's own panel, if it has one, is drawn inside the overlay.
  const overlay = (place?: ViewStyle) => (
    <View style={[styles.work, place]} testID={botIds.work}>
      <CardOverlay {...work} isVisible={visible}>
        {view?.WorkPanel && <view.WorkPanel bot={bot} visible={visible} />}
      </CardOverlay>
    </View>
  );
  // The overlay has two possible places, and `runsOn` picks one. Inside the body it leaves the
  // buttons usable; as the last child of the frame it lies over the buttons too. The rows for
  // shared profit and the reason of closing appear once the bot no longer runs, the first only for
  // an amount above zero.
  return (
    <CardFrame testID={botIds.card(bot.id)}>
      <OrderCloseReasonBanner bot={bot} />
      <OrderCardHeadInfo bot={bot} visible={visible} />
      <View>
        <CopyLine bot={bot} visible={visible} />
        <CardFacts {...{ bot, visible, amongCopies }} />
        {!!bot.note && (
          <Text testID={botIds.note} numberOfLines={2} style={styles.note}>
            {bot.note}
          </Text>
        )}
        {recovery && <RecoverPanel bot={bot} check={recovery} />}
        {!bot.isRunning && shared.gt(0) && (
          <View style={styles.ended}>
            <Text style={styles.endedText}>{$st('bot_shared_profit')}</Text>
            <Text style={styles.endedText}>{amountText(shared, bot.quote)}</Text>
          </View>
        )}
        {!bot.isRunning && (
          <View style={styles.ended}>
            <Text style={styles.endedText}>{$st('bot_order_cancel_reason_title')}</Text>
            <Text style={styles.endedText} testID={botIds.ended}>
              {$st(queryOrderErrorMessage(bot.orderType, bot.state, bot.msg))}
            </Text>
          </View>
        )}
        {work?.runsOn && overlay()}
      </View>
      {/* The buttons wait for the body, which would otherwise move them under the user's finger. */}
      {view && <OrderCardActionBar bot={bot} />}
      {work && !work.runsOn && overlay(BELOW_HEAD)}
    </CardFrame>
  );
});
