import type { Translate } from '@/core/i18n/translate';
import type { BotWork } from '@/features/bots';
import { amountText } from '@/lib/common/figures';
import { SmartRebalanceSubType } from '@/lib/trade/wireBotSettings';
import { ExchangeOrderStatus, OrderInnerStatus } from '@/lib/trade/wireOrderStates';
import type { MessageKey } from '@/locales/en';
import { coinsOf, type Rebalance } from './rebalanceBot';

const MOST_NAMES = 2;

/**
 * Text that names the coins a bot buys or sells: two coins with their amounts, of more coins only the first names. The
 * quote coin isn't traded.
 */
function tradeText(bot: Rebalance, [few, many]: readonly [few: MessageKey, many: MessageKey], $st: Translate): string {
  const coins = coinsOf(bot).filter(({ base }) => base !== bot.quote);
  if (bot.exchangeSROrder.subType !== SmartRebalanceSubType.double_coins) {
    const names = coins.slice(0, MOST_NAMES).map(({ baseDisplay }) => baseDisplay);
    return $st(many, { coins: names.join(', '), count: coins.length });
  }
  const amounts = coins.map(({ baseDisplay, currentBaseAmount: amount }) =>
    // There is no amount of a coin before the bot has bought it.
    amount ? amountText(amount, baseDisplay) : baseDisplay,
  );
  return $st(few, { coins: amounts.join($st('sr_cancel_content_and')) });
}

const BUYING = ['sr_cancel_status_open_content', 'sr_cancel_status_open_content_1'] as const;
const SELLING = ['sr_cancel_status_close_content', 'sr_cancel_status_close_content_1'] as const;

/** What the exchange does with a running bot, and how far along it is. */
function openingWork(bot: Rebalance, $st: Translate): BotWork | undefined {
  const title = $st('grid_trade_create_loading_title');
  switch (bot.innerStatus) {
    case OrderInnerStatus.prepare:
    case OrderInnerStatus.lockCurrency:
      return { title, text: $st('grid_work_lock'), progress: 0.25 };
    case OrderInnerStatus.assetsAllocation:
      return { title, text: $st('grid_work_prepare'), progress: 0.5 };
    case OrderInnerStatus.init:
    case OrderInnerStatus.openPosition:
      return { title, text: tradeText(bot, BUYING, $st), progress: 0.75 };
    case OrderInnerStatus.adjustInvestment:
      return { title: $st('sr_adjust_investment'), progress: 0.75 };
    case OrderInnerStatus.updatePortfolio:
      return { title: $st('sr_update_portfolio'), progress: 0.75 };
    default:
      return undefined;
  }
}

function closingWork(bot: Rebalance, $st: Translate): BotWork {
  const title = $st('trade_canceling_loading_title');
  const { convertCoin, subType } = bot.exchangeSROrder;
  const returning = { title, text: $st('grid_work_return') };
  switch (bot.innerStatus) {
    case OrderInnerStatus.preCanceling:
    case OrderInnerStatus.destroyStrategy:
    case OrderInnerStatus.assetsDeallocation:
    case OrderInnerStatus.closePosition: {
      if (!convertCoin) return { ...returning, progress: 0.66 };
      const text = tradeText(bot, SELLING, $st);
      return { title, text, progress: subType === SmartRebalanceSubType.double_coins ? 0.66 : 0.75 };
    }
    case OrderInnerStatus.unlockCurrency:
      return { ...returning, progress: 0.99 };
    default:
      // The service can have accepted the request to stop before it begins to sell.
      return { title };
  }
}

/** Overlay on a bot's card while the bot starts, changes or stops. */
export function rebalanceWork(bot: Rebalance, $st: Translate): BotWork | undefined {
  if (bot.state === ExchangeOrderStatus.submitted) return openingWork(bot, $st);
  return bot.state === ExchangeOrderStatus.canceling ? closingWork(bot, $st) : undefined;
}
