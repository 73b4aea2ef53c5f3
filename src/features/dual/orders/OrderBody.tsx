/*
 * Shows the stage that an order has reached and the actions open to the user at that stage.
 * OrderBody chooses one of four views by testing the order, and the first match wins. The views
 * for waiting orders also follow the clock through useEverySecond, so their texts change while the
 * order stays the same. Moving on to another view takes a new order from the parent. The buttons
 * only pass the order to the actions that the parent supplies.
 */
import { StyleSheet, View } from 'react-native';
import { useDateFormatter } from '@/core/i18n/DateFormatter';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle, useTheme } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { MINUTE } from '@/lib/common/durations';
import { amountText, priceWithCoin } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import {
  claimEnd,
  dualOrderConvertInfo,
  dualOrderInvestInfo,
  isBaseSide,
  isCalledOff,
  isOpening,
  isProfitLost,
  isTrialOrder,
} from '@/lib/earn/dualFigures';
import { DualSettlementStatus, type WireDualOrder } from '@/lib/earn/wireDual';
import type { MessageKey } from '@/locales/en';
import { PButton } from '@/ui/buttons/PButton';
import { PercentBar } from '@/ui/charts/PercentBar';
import { Text } from '@/ui/text/Text';
import { Outcomes } from '../invest/Outcomes';
import { useTimeLeft } from '../parts/times';
import { useIndexMarket } from '../parts/useIndexMarket';
import { dualIds } from '../testIds';
import type { useOrderActions } from './useOrderActions';

/** Minutes after which the user can call off an investment that hasn't opened. Usually it opens in seconds. */
const STUCK = 2;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { gap: 12 },
    text: { fontSize: 13, lineHeight: 18, color: theme.accentSub },
    bar: { width: '100%', height: 8 },
    until: { fontSize: 13, lineHeight: 18, fontWeight: '500', color: theme.accent },
    lost: { textDecorationLine: 'line-through', color: theme.accentSub },
    brought: { fontSize: 22, lineHeight: 28, fontWeight: '700', color: theme.accent },
  });

interface Props {
  order: WireDualOrder;
  /**
   * Result of the hook, which the parent calls. The import is of the type alone, so this module
   * doesn't load the hook's code.
   */
  actions: ReturnType<typeof useOrderActions>;
}

/**
 * Shows how much of the investment has been filled, and offers to call it off once it has waited
 * for STUCK minutes.
 */
function Opening({ order, actions }: Props) {
  const styles = useStyle(createStyles);
  const theme = useTheme();
  const $st = useStr();
  // Whole minutes, rounded down: after 119 seconds this is 1 and the button stays hidden, after
  // 120 it is 2 and the button appears. The same number goes into the text.
  const minutes = useEverySecond(() => Math.floor((now() - order.create_time) / MINUTE));
  const isBase = isBaseSide(order);
  // An order has amounts for both sides, and only those of the invested coin count here. Both
  // values must come from the same side, or the percentage would compare two different coins.
  const [filled, all] = isBase
    ? [order.base_filled, order.base_amount]
    : [order.currency_filled, order.currency_amount];
  const coin = isBase ? order.base : order.currency;
  // For example, 0.3 filled of 0.4 gives 75, which the bar receives as "75%".
  const percent = new SafeDecimal(filled).div(all).mul(100).toNumber();
  return (
    <View style={styles.body}>
      <Text style={styles.text}>
        {$st('dual_opening_text', { filled: amountText(filled, coin), all: amountText(all, coin) })}
      </Text>
      <PercentBar direction="left" percent={`${percent}%`} color={theme.primary} style={styles.bar} />
      {minutes >= STUCK && (
        <>
          <Text style={styles.text}>{$st('dual_v2_order_open_position_stuck', { count: minutes })}</Text>
          <PButton
            block
            testID={dualIds.callOff}
            text={$st('dual_call_off')}
            onPress={() => void actions.callOff(order)}
          />
        </>
      )}
    </View>
  );
}

/**
 * Also covers the time between the end of the order and its result. The countdown then gives way
 * to the settling text, while both outcomes stay in view because neither has been confirmed yet.
 */
function Running({ order }: { order: WireDualOrder }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const left = useTimeLeft(order.expire_time);
  // The condition passes through the hook as 1 or 0 and becomes a boolean again outside it. The
  // last moment itself already counts as due.
  const isDue = useEverySecond(() => (order.expire_time <= now() ? 1 : 0)) === 1;
  return (
    <View style={styles.body}>
      <Text style={styles.text}>{isDue ? $st('dual_settling') : $st('dual_ends_in', { left })}</Text>
      <Outcomes of={order} amount={dualOrderInvestInfo(order).value} isTrial={isTrialOrder(order)} />
    </View>
  );
}

/** Text that says why the coin was kept or changed. In an investment of the trial fund the coin isn't the user's. */
function whyOf(order: WireDualOrder, convert: boolean): MessageKey {
  const isTrial = isTrialOrder(order);
  // On this side the user put in the base coin, so a conversion means that it was sold. An
  // ordinary order with convert true gives 'dual_why_sold'.
  if (isBaseSide(order)) {
    if (convert) return isTrial ? 'dual_trial_why_sold' : 'dual_why_sold';
    return isTrial ? 'dual_trial_why_not_sold' : 'dual_why_not_sold';
  }
  // Here the user put in the currency, so a conversion means that it bought the base coin.
  if (convert) return isTrial ? 'dual_trial_why_bought' : 'dual_why_bought';
  return isTrial ? 'dual_trial_why_not_bought' : 'dual_why_not_bought';
}

/**
 * Shows what came back and why, and offers the collect button while the settlement state is
 * SETTLED. A lost profit stays visible but is struck through.
 */
function Settled({ order, actions }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const dates = useDateFormatter();
  const market = useIndexMarket(order);
  const info = dualOrderConvertInfo(order);
  // OrderBody has already checked this, but the value is worked out anew here and the check
  // narrows its type. It has to stay below the hooks, which must run in the same order at every
  // render.
  if (!info) return null;
  // Undefined when the order has no deadline to show; the line with the date is then left out.
  const lastMoment = claimEnd(order);
  const { base, currency, strike, delivery_price: price } = order;
  return (
    <View style={styles.body}>
      <View>
        <Text testID={dualIds.brought} style={[styles.brought, isProfitLost(order) && styles.lost]}>
          {amountText(info.count, info.coin, { exact: true })}
        </Text>
        <Text style={styles.text}>
          {$st(whyOf(order, info.convert), {
            base,
            currency,
            price: priceWithCoin(price, currency, market),
            strike: `${amountText(strike, currency, { exact: true })}`,
          })}
        </Text>
      </View>
      {isTrialOrder(order) && (
        <Text style={styles.text}>{$st(isProfitLost(order) ? 'dual_trial_lost' : 'dual_trial_yours')}</Text>
      )}
      {lastMoment !== undefined && (
        <Text testID={dualIds.collectUntil} style={styles.until}>
          {$st('dual_collect_until', { date: dates.year_minute(lastMoment) })}
        </Text>
      )}
      {order.settlement_state === DualSettlementStatus.SETTLED && (
        <PButton
          block
          type="primary"
          testID={dualIds.collect}
          text={$st('dual_collect')}
          onPress={() => void actions.collect(order)}
        />
      )}
    </View>
  );
}

/**
 * Names the exact sum that was put in. The text for a trial takes no amount.
 */
function CalledOff({ order }: { order: WireDualOrder }) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const { value, coin } = dualOrderInvestInfo(order);
  return (
    <Text style={styles.text}>
      {isTrialOrder(order)
        ? $st('dual_called_off_trial')
        : $st('dual_called_off_text', { amount: amountText(value, coin, { exact: true }) })}
    </Text>
  );
}

/** How an investment stands, and what the user can do with it now. */
export function OrderBody(props: Props) {
  // The order of the tests matters: an order that is opening or called off never reaches the check
  // for a result.
  if (isOpening(props.order)) return <Opening {...props} />;
  if (isCalledOff(props.order)) return <CalledOff order={props.order} />;
  // The result is only tested for presence here, and Settled reads it again. An order without one
  // counts as running, whatever else its state says.
  return dualOrderConvertInfo(props.order) ? <Settled {...props} /> : <Running order={props.order} />;
}
