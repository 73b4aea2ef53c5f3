/*
 * Collects what the general bot pages need to show and operate a portfolio: card, detail page,
 * progress overlay, stopping, further operations and the figures for sharing. Most of it is made
 * in neighbouring modules and only put together here. The two functions written here turn a bot
 * into plain texts for others to read.
 */
import type { Translate } from '@/core/i18n/translate';
import { type BotFact, type BotPicture, type BotView, profitResults } from '@/features/bots';
import type { ProfitFigures } from '@/lib/trade/profit/orderProfit';
import { lazyScreenWith } from '@/ui/lazyScreen';
import { RebalanceCardBody } from './card/RebalanceCardBody';
import { coinsOf, type Rebalance } from './rebalanceBot';
import { rebalanceMore } from './rebalanceMore';
import { rebalanceWork } from './rebalanceWork';
import { rebalanceParams, sharedCoins } from './share/rebalanceParams';
import { stopRebalance } from './stop/stopRebalance';

/** Coins and settings of a portfolio, to show it to others. The investment is left out. */
const facts = (bot: Rebalance, $st: Translate): readonly BotFact[] => [
  [
    $st('sr_card_coins'),
    sharedCoins(bot)
      .map(({ baseDisplay, percent }) => `${baseDisplay} ${percent}`)
      .join(', '),
  ],
  ...rebalanceParams(bot, $st).map(({ title, value }): BotFact => [title, value]),
];

/**
 * Has the place of a hook in the view but calls none itself. Coins removed from the portfolio are
 * left out through coinsOf, and they are passed by `base`, not by display name.
 */
const picture = (bot: Rebalance, profit: ProfitFigures, $st: Translate): BotPicture => ({
  slogan: $st('grid_share_sr_mutil_slogan'),
  results: profitResults(profit, bot.quote, $st),
  facts: [[$st('grid_share_sr_rebalance_count'), String(bot.exchangeSROrder.rebalanceRecordCount)]],
  coins: coinsOf(bot).map(({ base }) => base),
});

const view: BotView<Rebalance['orderType']> = {
  CardBody: RebalanceCardBody,
  Detail: lazyScreenWith(
    'manualTrade',
    'martingaleForm',
    'rebalanceDetail',
  )(() => import('./detail/SmartRebalanceDetail')),
  workOf: rebalanceWork,
  stop: stopRebalance,
  more: rebalanceMore,
  facts,
  usePicture: picture,
};

/**
 * Must stay the default export: kind.ts imports this module as the order's view.
 */
export default view;
