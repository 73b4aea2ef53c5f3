import { configuredBotEntry } from '@/core/config/botEntries';
import { loadTexts } from '@/core/i18n/texts';
import { navigate } from '@/core/navigation/navigate';
import { openAppRoute } from '@/core/navigation/openAppRoute';
import { MainRouterName } from '@/core/navigation/routes';
import { fastReport } from '@/core/reports/fastReport';
import { GRID_VIDEO_ID } from '@/core/settings';
import type { BotForm, BotKind, BotLine } from '@/features/bots';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const { gridV4, gridV3, gridPro } = ExchangeOrderType;
type SpotGrid = typeof gridV4;

const form: BotForm = {
  title: 'bot_line_grid',
  tutorial: 'tutorial_url_grid_trading',
  video: GRID_VIDEO_ID,
  pair: {},
  Form: lazyScreenWith('botCreate', 'orderForms')(() => import('./form/GridTradingClassic')),
};

/** The same grid on ETH/BTC, with the back-test of half a year. */
function openGrowthBot(): void {
  const route = configuredBotEntry('bitcoin_growth_bot');
  if (route) {
    openAppRoute(route);
    return;
  }
  navigate(MainRouterName.CreateBotDetails, {
    botType: gridV4,
    botParams: { submitReport: 'strategy_btc_miner_submit', defaultAiPeriod: 180 },
    pair: { base: 'ETH', quote: 'BTC' },
  });
  fastReport({ key: 'strategy_btc_miner_click' });
}

const lines: Readonly<Record<string, BotLine>> = {
  GridTradingBot: {
    title: 'bot_line_grid',
    text: 'bot_line_grid_text',
    icon: 'grid',
    open: () => navigate(MainRouterName.CreateBotDetails, { botType: gridV4 }),
  },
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

/** Buys low and sells high between two prices. */
export const gridKind: BotKind<SpotGrid> = {
  orders: {
    [gridV4]: {
      name: 'grid_trading_v3',
      detail(bot) {
        const { id: orderId, base, quote, orderType, key_id: keyId } = bot;
        return ['gridProDetail', { orderId, orderType, base, quote, keyId, orderInfo: bot }];
      },
      async load() {
        const [view] = await Promise.all([
          import('./gridV4View'),
          loadTexts('bots', 'botDetail', 'botLife', 'orderForms'),
        ]);
        return view;
      },
    },
  },
  // Links and entries still name the earlier kinds: what they open is a grid of today.
  forms: { [gridV4]: form, [gridV3]: form, [gridPro]: form },
  lines,
};
