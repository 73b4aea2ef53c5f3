/*
 * Looks up a shared bot by its share id and shows its settings in a bottom sheet, or a text saying
 * why it can't be copied. The answer gives an order, the order's type selects a view, and the view
 * supplies the facts and the optional plan that Parameters lists. The confirm button hands the
 * order to the page that creates bots. It stays disabled until there is a running order that can
 * be started and a view with facts.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTradeAPI } from '@/core/market/providerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { useAnswer } from '@/lib/common/streamHooks';
import type { BotOrder, BotType } from '@/lib/trade/orderModel/ExchangeOrder';
import { OrderFollowType } from '@/lib/trade/wireBotSettings';
import { Loaded } from '@/ui/loading/Loaded';
import { LeftRightTextRow } from '@/ui/rows/LeftRightTextRow';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { Text } from '@/ui/text/Text';
import type { BotView } from '../BotKind';
import { TradeOrderEvent } from '../create/botEvents';
import { useBotView } from '../hooks/useBotView';
import { isBot, nameOfBot } from '../kinds';
import { BotViewLoading } from '../parts/BotViewLoading';
import { botIds } from '../testIds';
import { canBeStarted } from './useShareLink';

/**
 * Used both for the Loaded wrapper and for the wait for the view, so the two stages ask for the
 * same height.
 */
const PLACE = 160;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    waiting: { height: PLACE },
    text: { fontSize: 14, lineHeight: 20, color: theme.accentSub },
    heading: { marginBottom: 8, fontSize: 15, lineHeight: 21, color: theme.accent },
    name: { color: theme.accentSub },
  });

/** Settings of another user's bot. The owner isn't named: they may have shared it without their name. */
function Parameters({ bot, view }: { bot: BotOrder; view: BotView<BotType> }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  // A bot type without a name leaves an empty kind in the heading.
  const name = nameOfBot(bot);
  const kind = name ? $st(name) : '';
  return (
    <View testID={botIds.shared}>
      <Text style={styles.heading}>{$st('share_trade_order_of', { bot: kind })}</Text>
      {view.facts?.(bot, $st).map(([title, value]) => (
        <LeftRightTextRow key={title} leftText={title} rightText={value} leftTextStyle={styles.name} />
      ))}
      {view.Plan && <view.Plan bot={bot} />}
    </View>
  );
}

/** A bot that somebody shares by link, with a button to start one like it. */
export default function BotPageShareView({ shareId }: { shareId: string }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const sheet = useAppSheet();
  const api = useTradeAPI();
  // The share id is the key of the request, so another id asks for another bot.
  const shared = useAnswer(shareId, () => api.queryOrderShare(shareId));
  const order = shared.data?.parseOrder;
  // Hooks can't be skipped, so an empty type stands in until the order has arrived.
  const view = useBotView(order?.orderType ?? '');
  // Being a bot isn't enough: canBeStarted also requires a form for its type, since the button
  // leads to that form.
  const canBeMade = order && isBot(order) && canBeStarted(order);
  // Includes canBeMade and a view with facts, so that this one flag both enables the button and
  // tells the compiler that Parameters gets complete values.
  const isShown = canBeMade && order.isRunning && view?.facts !== undefined;

  const content = () => {
    // Comes before the check of the type, so an ended bot is called expired even if its type can't
    // be started either.
    if (order && !order.isRunning) return <Text style={styles.text}>{$st('share_trade_order_expired_tip')}</Text>;
    // A missing view isn't a refusal here, since it may still be loading; a view that is there but
    // has no facts is.
    if (!canBeMade || (view && !view.facts)) {
      return <Text style={styles.text}>{$st('share_trade_order_over_current_version')}</Text>;
    }
    // With the cases above ruled out, what is left to wait for is the view.
    if (!isShown) return <BotViewLoading style={styles.waiting} />;
    return <Parameters bot={order} view={view} />;
  };
  return (
    <SheetContentWrap
      title={$st('share_trade_order_params_title')}
      content={
        <Loaded of={shared} height={PLACE} refused={$st('bot_not_found')}>
          {content}
        </Loaded>
      }
      cancelButton={$st('trade_cancel')}
      onCancel={sheet.dismissAll}
      confirmButton={$st('share_trade_order_same')}
      confirmDisabled={!isShown}
      onConfirm={() => {
        sheet.dismissAll();
        // Runs only when isShown has enabled the button, so the order is set. Its id goes along as
        // copyFrom, and copyType marks the new bot as coming from a web share.
        const value = { order, copyType: OrderFollowType.webshare, copyFrom: order?.id };
        navigate(MainRouterName.CreateBotDetails, { params: { type: TradeOrderEvent.createOrder, value } });
      }}
    />
  );
}
