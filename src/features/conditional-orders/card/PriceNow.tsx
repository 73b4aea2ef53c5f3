/*
 * Shows the latest price of a bot's coin pair, with the quote coin as its badge.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useTickerWithFocus } from '@/core/market/tickerHooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { usePageFocused } from '@/core/PageFocusManager';
import { type BotBodyProps, OrderCardPriceItem } from '@/features/bots';
import { priceText } from '@/lib/common/figures';
import { useSymbol } from '@/lib/quotation/symbolHooks';

/** Cell with the current price. A press opens its chart. */
export function PriceNow({ bot, visible }: BotBodyProps) {
  const $st = useStr();
  const { base, quote } = bot;
  const symbol = useSymbol(base, quote);
  // Both conditions have to hold: a card out of sight, or a page without focus, passes false here.
  const latest = useTickerWithFocus(base, quote, false, usePageFocused() && visible)?.latest;
  // Until a symbol is found there is no chart to open, so the press handler is undefined and the
  // price is formatted by the bot itself.
  return (
    <OrderCardPriceItem
      title={$st('grid_current_price_pro')}
      badge={quote}
      value={priceText(latest, symbol ?? bot)}
      onGotoKline={symbol && (() => navigate(MainRouterName.CoinMarket, { symbol }))}
    />
  );
}
