/*
 * Turns a recurring buy into the rows of one or two tabs and shows them in the shared order view
 * of the bots feature. Two hooks build the tabs from the same bot and its coin: one for staking
 * rewards, one for the coins bought. Both run at every render, whichever tab is open, and the
 * component then decides which of the results to pass on. Live values, such as the countdowns and
 * the current price, depend on the bot running and on the card being visible. The rewards chart is
 * mounted under the staking tab alone, so its history is not requested from here while the other
 * tab is open.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithFocus } from '@/core/market/tickerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { useOrderProfit } from '@/core/orders/useOrderProfit';
import { usePageFocused } from '@/core/PageFocusManager';
import { useEverySecond } from '@/core/useSecondsLeft';
import {
  type BotBodyProps,
  type CopyBotOrderInfoTab,
  CopyBotOrderInfoType,
  CopyBotOrderInfoView,
} from '@/features/bots';
import { nextInterestText } from '@/lib/bot-trading/recurringBuy/nextBuy';
import { amountText, GAIN, percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { now } from '@/lib/common/serverTime';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import { numberOf } from '@/lib/trade/orderModel/readWire';
import { useGainColor } from '@/ui/numbers/useGainColor';
import { buyCountOf, coinOf } from '../recurringBot';
import { useNextBuy } from '../useNextBuy';
import { EnhancedAipProfitChart } from './EnhancedAipProfitChart';

type Props = BotBodyProps<'enhanced_aip'>;

/**
 * The left key stands for staking rewards and the right key for the bought coins, also when the
 * right one is the single tab.
 */
const { leftTab, rightTab } = CopyBotOrderInfoType;

/** Tab with the staking rewards of the bought coins. */
function useStakingTab({ bot, visible }: Props): CopyBotOrderInfoTab {
  const $st = useStr();
  const colorOf = useGainColor();
  const { isRunning, exchangeEnhancedAipOrder } = bot;
  // EnhancedAipInfo checks for a missing coin only after its hooks have run, so a bot without one
  // still passes through here and needs these defaults.
  const { baseDisplay = '', stakingAmount, stakingProfit = 0 } = coinOf(bot) ?? {};
  // The countdown is of use only for a running bot on a visible card; the row that shows it is
  // left out once the bot has stopped.
  const next = useEverySecond(() => nextInterestText(bot, now(), $st), isRunning && visible);
  // The rate arrives as a fraction: 0.05 becomes 5 before it is written as a percentage.
  const rate = percentText(SafeDecimal.mul(exchangeEnhancedAipOrder.stakingApr, 100));
  // The colour is taken from this finished text, not from the number, so it agrees with the figure
  // on screen. The title and the yearly rate borrow the same colour.
  const rewards = amountText(stakingProfit, baseDisplay, GAIN);
  return {
    key: leftTab,
    title: $st('enhanced_aip_order_staking_percent'),
    titleSelectedColor: colorOf(rewards),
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
        content: rewards,
        contentColor: colorOf(rewards),
        isRunning,
      },
      { title: $st('enhanced_aip_order_staking_apr'), content: rate, contentColor: colorOf(rewards), isRunning },
      ...(isRunning
        ? [{ title: $st('enhanced_aip_staking_next_interest'), content: next, isWide: true, isRunning }]
        : []),
    ],
  };
}

/** Tab with the coins that the bot has bought, and their worth. */
function useRecurringTab({ bot, visible }: Props): CopyBotOrderInfoTab {
  const $st = useStr();
  const colorOf = useGainColor();
  const { isRunning, quote, exchangeEnhancedAipOrder } = bot;
  // Without a coin these are undefined, and the rows must cope with that until the component
  // returns null.
  const { base, baseDisplay = '', rawBaseAmount, averagePrice, priceLimit } = coinOf(bot) ?? {};
  const symbol = useSymbol(base, quote);
  const isFocused = usePageFocused();
  // Three conditions have to hold for live prices: the bot runs, the page has focus and the card
  // is visible. A stopped bot shows no current price, even if one is still at hand.
  const latest = useTickerWithFocus(base, quote, false, isRunning && isFocused && visible)?.latest;
  const gain = amountText(useOrderProfit(bot, visible).profit.unRealizedProfit, quote, GAIN);
  const next = useNextBuy(bot, isRunning && visible);
  // A price of 0 means that there is none yet, so it is turned into undefined rather than written
  // as a zero. Until the symbol is found, the bot itself serves as the source for the format.
  const price = (value: number | undefined) => priceText(value || undefined, symbol ?? bot);
  // An absent limit and a limit of 0 are treated alike: the row for it is dropped.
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
        content: gain,
        contentColor: colorOf(gain),
        isRunning,
      },
      {
        title: $st('grid_current_price_pro'),
        badge: quote,
        content: price(isRunning ? latest : undefined),
        isTickerComp: true,
        isRunning,
        onGotoKline: symbol && (() => navigate(MainRouterName.CoinMarket, { symbol })),
      },
      {
        title: $st('copy_enhance_aip_invest'),
        badge: quote,
        content: amountText(exchangeEnhancedAipOrder.investment, quote, { unit: false }),
        isRunning,
      },
      { title: $st('copy_enhance_aip_my_bot_times'), content: String(buyCountOf(bot)), isRunning },
      ...(limit ? [{ title: $st('recurring_price_limit'), badge: quote, content: price(limit), isRunning }] : []),
      ...(isRunning
        ? [{ title: $st('copy_bot_enhanced_aip_next_buy_in'), content: next, isWide: true, isRunning }]
        : []),
    ],
  };
}

/** Figures of a copied recurring buy. The tab with staking rewards comes first, if the coins earn any. */
export function EnhancedAipInfo({ bot, visible }: Props) {
  // Compared with true, so a missing flag counts as no staking.
  const stakes = bot.exchangeEnhancedAipOrder.enableStaking === true;
  // The initial tab is chosen once, when the component mounts; later changes come through setTab.
  const [tab, setTab] = useState<CopyBotOrderInfoType>(stakes ? leftTab : rightTab);
  // Both hooks stay above the early return, because React needs the same hooks in the same order
  // at every render.
  const staking = useStakingTab({ bot, visible });
  const recurring = useRecurringTab({ bot, visible });
  if (!coinOf(bot)) return null;
  return (
    <View>
      <CopyBotOrderInfoView data={stakes ? [staking, recurring] : [recurring]} currentTab={tab} tabChanged={setTab} />
      {tab === leftTab && <EnhancedAipProfitChart bot={bot} />}
    </View>
  );
}
