/*
 * Builds the figures of a copied recurring buy as one or two tabs and keeps track of the open one.
 * Two hooks turn the same order into tab data: one for the interest on its coins, one for its buys
 * and their worth. Both run on each render, and the staking flag then decides whether the interest
 * tab is handed to the view. The history chart is mounted under the interest tab alone, so its
 * data isn't requested while the buys are open.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTicker } from '@/core/market/tickerHooks';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { useTheme } from '@/core/theme/useTheme';
import { useEverySecond } from '@/core/useSecondsLeft';
import { type CopyBotOrderInfoTab, CopyBotOrderInfoType, CopyBotOrderInfoView } from '@/features/bots';
import { nextInterestText } from '@/lib/bot-trading/recurringBuy/nextBuy';
import { amountText, GAIN, percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { numberOf } from '@/lib/trade/orderModel/readWire';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { coinOf, type RecurringBuy } from '../recurringBot';
import { useNextBuy } from '../useNextBuy';
import { EnhancedAipProfitChart } from './EnhancedAipProfitChart';

/**
 * The left tab holds the interest and the right one the buys; these values serve both as the tabs'
 * keys and as the state that picks one.
 */
const { leftTab, rightTab } = CopyBotOrderInfoType;

/**
 * tabChanged is told of presses, not of the tab chosen at the start.
 */
interface Props {
  order: RecurringBuy;
  tabChanged?: (tab: CopyBotOrderInfoType) => void;
  onGotoKline: () => void;
}

/** What the coins of a recurring buy earn. */
function useInterestTab(bot: RecurringBuy): CopyBotOrderInfoTab {
  const $st = useStr();
  const theme = useTheme();
  const colorOf = useGainColor();
  const { isRunning, exchangeEnhancedAipOrder } = bot;
  // The defaults let the hook run for an order without a coin; EnhancedAipInfo returns null for it
  // afterwards.
  const { baseDisplay = '', stakingAmount, stakingProfit = 0 } = coinOf(bot) ?? {};
  // The text depends on the current time, so it is worked out again as the seconds pass, with
  // isRunning as the switch.
  const next = useEverySecond(() => nextInterestText(bot, now(), $st), isRunning);
  // From fraction to percent: 0.08 gives 8.
  const rate = SafeDecimal.mul(exchangeEnhancedAipOrder.stakingApr, 100);
  const interest = amountText(stakingProfit, baseDisplay, GAIN);
  // An ended bot's interest and rate are both greyed, whatever their sign.
  const color = isRunning ? colorOf(interest) : theme.secondary;
  return {
    key: leftTab,
    title: $st('enhanced_aip_order_staking_percent'),
    data: [
      {
        title: $st('enhanced_aip_order_staking_amount'),
        badge: baseDisplay,
        content: amountText(stakingAmount, baseDisplay, { unit: false }),
        isRunning,
      },
      {
        title: $st('enhanced_aip_order_staking_value'),
        badge: baseDisplay,
        content: interest,
        contentColor: color,
        isRunning,
      },
      {
        title: $st('enhanced_aip_order_staking_apr'),
        content: percentText(rate),
        contentColor: color,
        isRunning,
      },
      { title: $st('enhanced_aip_staking_next_interest'), content: next, isWide: true, isRunning },
    ],
  };
}

/** What it has bought, and what that is worth. */
function useBuysTab(bot: RecurringBuy, onGotoKline: () => void): CopyBotOrderInfoTab {
  const $st = useStr();
  const { isRunning, quote, exchangeEnhancedAipOrder } = bot;
  // As in the interest tab, the defaults cover an order without a coin, since hooks can't be
  // skipped.
  const { base, baseDisplay = '', rawBaseAmount, averagePrice = 0, priceLimit } = coinOf(bot) ?? {};
  const symbol = useSymbol(base, quote);
  // An undefined base for an ended bot means that no coin's ticker is asked for, so its price cell
  // has no current price to format.
  const latest = useTicker(isRunning ? base : undefined, quote)?.latest;
  const { unRealizedProfit } = useOrderProfit(bot).profit;
  const next = useNextBuy(bot, isRunning);
  // Prices are formatted by the rules of the market's symbol; until that is known, the bot itself
  // stands in for it.
  const price = (value: number | undefined) => priceText(value, symbol ?? bot);
  // A limit of 0 is treated as none, and its row is then left out of the list below.
  const limit = numberOf(priceLimit);
  return {
    key: rightTab,
    title: $st('enhanced_aip_order_recurring_percent'),
    data: [
      {
        title: $st('aipcard_buy_amount'),
        badge: baseDisplay,
        content: amountText(rawBaseAmount, baseDisplay, { unit: false }),
        isRunning,
      },
      { title: $st('aipcard_average_buy_price'), badge: quote, content: price(averagePrice), isRunning },
      {
        title: $st('enhanced_aip_order_income'),
        badge: quote,
        content: amountText(unRealizedProfit, quote, GAIN),
        isRunning,
      },
      {
        title: `${baseDisplay} ${$st('grid_current_price_pro')}`,
        badge: quote,
        content: price(latest),
        isTickerComp: true,
        isRunning,
        onGotoKline,
      },
      {
        title: $st('copy_enhance_aip_invest'),
        badge: quote,
        content: amountText(exchangeEnhancedAipOrder.investment, bot.quote, { unit: false }),
        isRunning,
      },
      ...(limit ? [{ title: $st('recurring_price_limit'), badge: quote, content: price(limit), isRunning }] : []),
      { title: $st('copy_bot_enhanced_aip_next_buy_in'), content: next, isWide: true, isRunning },
    ],
  };
}

/** The figures of a copied recurring buy. One whose coins earn interest begins with that. */
export function EnhancedAipInfo({ order, tabChanged, onGotoKline }: Props) {
  // An order that lacks the flag counts as not staking.
  const stakes = order.exchangeEnhancedAipOrder.enableStaking === true;
  // Sets the first tab just once. Without staking it must be the right one, because the left tab
  // isn't in the data then.
  const [tab, setTab] = useState<CopyBotOrderInfoType>(stakes ? leftTab : rightTab);
  // Both hooks are called even if one result goes unused: their number and order may not change
  // between renders.
  const interest = useInterestTab(order);
  const buys = useBuysTab(order, onGotoKline);
  // Stands below the hooks for the same reason.
  if (!coinOf(order)) return null;
  return (
    <View>
      <CopyBotOrderInfoView
        data={stakes ? [interest, buys] : [buys]}
        currentTab={tab}
        tabChanged={(next) => {
          // The own state changes first, then the parent is told, if it asked to be.
          setTab(next);
          tabChanged?.(next);
        }}
      />
      {tab === leftTab && <EnhancedAipProfitChart bot={order} />}
    </View>
  );
}
