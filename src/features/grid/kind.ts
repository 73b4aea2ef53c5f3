/*
 * Describes grid bots to the rest of the app through three tables: the existing orders by type,
 * the creation forms by bot type, and the lines that lead to those forms. A line's open function
 * either navigates to the create screen with a bot type, which is also the key of a form here, or
 * follows a configured route. Forms and the view of existing bots come from dynamic imports, so
 * loading this module doesn't load them. gridKind joins the tables at the end.
 */
import { configuredBotEntry } from '@/core/config/botEntries';
import { navigate } from '@/core/navigation/navigate';
import { openAppRoute } from '@/core/navigation/openAppRoute';
import { MainRouterName } from '@/core/navigation/routes';
import { fastReport } from '@/core/reports/fastReport';
import { GRID_VIDEO_ID } from '@/core/settings';
import type { BotForm, BotKind, BotLine, ExistingBots } from '@/features/bots';
import { GRID_TREND } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import type { MessageKey } from '@/locales/en';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { MoonBotKey } from './moon/moonBots';
import { openGrowthForm } from './openGrowthForm';
import type { PairGridType } from './pairGrid';

const { gridV4, gridV3, gridPro, gridShort, gridFuture, ig } = ExchangeOrderType;

/**
 * The Record type demands a name for each PairGridType, so the compiler reports a new type that
 * has none. gridKind.orders is built from these entries, which means that a type gets its entry by
 * being named here.
 */
const NAMES: Record<PairGridType, MessageKey> = {
  [gridV4]: 'grid_trading_v3',
  [gridV3]: 'grid_trading_v3',
  [gridPro]: 'grid_trading_pro',
  [ExchangeOrderType.gridClassic]: 'grid_trading',
  [ExchangeOrderType.grid]: 'order_grid_1',
  [ExchangeOrderType.ig]: 'order_ig',
  [ExchangeOrderType.gridShort]: 'bot_house_card_rg',
  [ExchangeOrderType.gridLoan]: 'bot_house_card_lending',
  [ExchangeOrderType.gridLeverage]: 'bot_house_card_lever',
  [ExchangeOrderType.gridLeverageShort]: 'bot_house_card_lever_short',
  [gridFuture]: 'bot_house_card_future',
};

/**
 * The usual form, which gridKind.forms uses for three order types. It is the only form here with a
 * separate CopyForm.
 */
const form: BotForm = {
  title: 'bot_line_grid',
  tutorial: 'tutorial_url_grid_trading',
  video: GRID_VIDEO_ID,
  pair: {},
  Form: lazyScreenWith('gridRules')(() => import('./form/GridTradingClassic')),
  CopyForm: lazyScreenWith('gridRules')(() => import('./form/CopyGridTradingBotAI')),
};

/**
 * Both moon bots load the same screen and differ only in their title. Unlike the other forms, they
 * set no pair.
 */
const moonForm = (title: MessageKey): BotForm => ({
  title,
  tutorial: 'tutorial_url_moon_bot',
  Form: lazyScreenWith('gridKinds', 'gridRules')(() => import('./moon/GridTradingMoonHoc')),
});

/** Forms of grids that are set up in another way than the usual one. */
const otherForms: Readonly<Record<string, BotForm>> = {
  [ExchangeOrderType.grid]: {
    title: 'bot_line_grid',
    tutorial: 'tutorial_url_grid_trading',
    pair: {},
    Form: lazyScreenWith('gridKinds', 'gridRules')(() => import('./first/GridAIManualPage')),
  },
  [gridShort]: {
    title: 'bot_line_reverse',
    tutorial: 'tutorial_url_grid_reverse',
    pair: {},
    Form: lazyScreenWith('gridRules')(() => import('./form/GridTradingShort')),
  },
  [ig]: {
    title: 'bot_line_infinity',
    tutorial: 'tutorial_url_grid_ig',
    pair: {},
    Form: lazyScreenWith('gridKinds', 'gridRules')(() => import('./infinity/GridTradingInfinity')),
  },
  [MoonBotKey.btcUsdt]: moonForm('bot_line_btc_moon'),
  [MoonBotKey.ethUsdt]: moonForm('bot_line_eth_moon'),
};

/**
 * A configured route takes precedence over the built-in form. The click is reported only with the
 * built-in form, because the other path returns first.
 */
function openGrowthBot(): void {
  const route = configuredBotEntry('bitcoin_growth_bot');
  if (route) {
    openAppRoute(route);
    return;
  }
  openGrowthForm();
  fastReport({ key: 'strategy_btc_miner_click' });
}

/** `event` is reported when the form opens, and when it has started a bot. */
const openMoon = (botType: MoonBotKey, event: string) => (): void => {
  // One event name gives two keys: strategy_btc_moon_order reports strategy_btc_moon_order_click
  // now and hands strategy_btc_moon_order_submit on to the form.
  const botParams = { moon: { submitReport: { key: `${event}_submit` } } };
  navigate(MainRouterName.CreateBotDetails, { botType, botParams });
  fastReport({ key: `${event}_click` });
};

/**
 * Prefers a configured route, as openGrowthBot does. Otherwise it opens the same bot as the
 * BitcoinMoonBot line but with its own event name, which keeps the two entries apart in the
 * reports. openMoon only returns a handler, hence the second pair of parentheses.
 */
function openMoonTile(): void {
  const route = configuredBotEntry('bitcoin_moon');
  if (route) openAppRoute(route);
  else openMoon(MoonBotKey.btcUsdt, 'top_strategies_btc_moon_order')();
}

/**
 * Returns a handler instead of navigating at once, so that the table of lines can be built while
 * the module loads.
 */
const openForm = (botType: string) => (): void => navigate(MainRouterName.CreateBotDetails, { botType });

/**
 * The keys name entries, not bot types, so several can lead to one form: ETH_BTCGridBot and
 * BitcoinMiner share a handler and differ only in their text.
 */
const lines: Readonly<Record<string, BotLine>> = {
  GridTradingBot: {
    title: 'bot_line_grid',
    text: 'bot_line_grid_text',
    icon: 'grid',
    open: openForm(gridV4),
  },
  ReverseGridBot: {
    title: 'bot_line_reverse',
    text: 'bot_line_reverse_text',
    icon: 'swapVertical',
    open: openForm(gridShort),
  },
  InfinityGridBot: {
    title: 'bot_line_infinity',
    text: 'bot_line_infinity_text',
    icon: 'infinity',
    open: openForm(ig),
  },
  BitcoinMoonBot: {
    title: 'bot_line_btc_moon',
    text: 'bot_line_moon_text',
    icon: 'moon',
    open: openMoon(MoonBotKey.btcUsdt, 'strategy_btc_moon_order'),
  },
  EthereumMoonBot: {
    title: 'bot_line_eth_moon',
    text: 'bot_line_moon_text',
    icon: 'moon',
    open: openMoon(MoonBotKey.ethUsdt, 'strategy_eth_moon_order'),
  },
  BitcoinMoon: { title: 'bot_tile_moon', text: 'bot_tile_moon_text', icon: 'moon', open: openMoonTile },
  ETH_BTCGridBot: {
    title: 'bot_line_growth',
    text: 'bot_line_growth_text',
    icon: 'trendUp',
    open: openGrowthBot,
  },
  BitcoinMiner: {
    title: 'bot_line_growth',
    text: 'bot_line_miner_text',
    icon: 'trendUp',
    open: openGrowthBot,
  },
};

/**
 * Partial, because the trend used for the lookup may be a string without a name here.
 */
const FUTURES_NAMES: Partial<Record<string, MessageKey>> = {
  [GRID_TREND.long]: 'bot_name_future_long',
  [GRID_TREND.short]: 'bot_name_future_short',
};

/** All generations share one card and one page. */
const entryOf = (name: MessageKey): ExistingBots<PairGridType> => ({
  name,
  // Only a futures grid can get a name of its own, such as bot_name_future_long for a long one.
  // Other types, and a missing or unknown trend, give undefined.
  nameOf: (bot) => (bot.orderType === gridFuture ? FUTURES_NAMES[bot.exchangeFutureGridOrder.trend ?? ''] : undefined),
  praise: { above: 5, source: 'grid_v3_order_close' },
  texts: ['gridRules'],
  load: () => import('./gridView'),
});

/** Buys low and sells high between two prices. */
export const gridKind: BotKind<PairGridType> = {
  orders: Object.fromEntries(
    Object.entries(NAMES).map(([type, name]) => [type, entryOf(name)]),
  ) as BotKind<PairGridType>['orders'],
  // Links and entries still name the earlier kinds: they open the form of a current grid.
  forms: { [gridV4]: form, [gridV3]: form, [gridPro]: form, ...otherForms },
  lines,
};
