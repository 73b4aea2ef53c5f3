/*
 * Builds the content of a share picture from a spot order and the live price of its token. The
 * average price of the order and the latest price give the gain, which also selects the
 * background. The order's amount is not passed on. Layout and sharing are left to `SharePage`.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { coinOfToken } from '@/core/market/leveragedTokens';
import { useTicker } from '@/core/market/tickerHooks';
import { getShareBackgroundType, SharePage } from '@/features/sharing';
import { percentText, priceText } from '@/lib/common/figures';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { useSymbol } from '@/lib/quotation/symbolHooks';
import type { SpotOrder } from '@/lib/trade/orderModel/spotOrders';

/** Pictures of a leveraged token that the user has bought: how its price has changed since, but no amount. */
export default function LeverageSharePage({ order }: { order: SpotOrder }) {
  const $st = useStr();
  const { base, quote, baseDisplay, exchangeCustomOrder } = order;
  const symbol = useSymbol(base, quote);
  const latest = useTicker(base, quote)?.latest;
  const bought = exchangeCustomOrder.avgDealPrice;
  // Percent change of the token's own price, so a short token needs no change of sign. Bought at 8
  // and now at 10, it is 2 * 100 / 8 = 25. Without a latest price, or with a bought price of 0,
  // there is no gain, which also avoids a division by zero.
  const gain = latest && bought > 0 ? new SafeDecimal(latest).sub(bought).mul(100).div(bought) : undefined;
  const coin = coinOfToken(baseDisplay);
  // `baseDisplay` ends in L or S. The market's own name ends in P or M.
  const isShort = baseDisplay.endsWith('S');
  return (
    <SharePage
      data={{
        orderId: order.id,
        botName: baseDisplay,
        kind: $st(isShort ? 'market_page_vol_short' : 'market_page_vol_long', { currency: coin }),
        slogan: $st(isShort ? 'leverage_middle_short_desc' : 'leverage_middle_long_desc', { coin }),
        coins: [coin],
        newProfitItems: [
          {
            title: $st('leverage_return'),
            value: percentText(gain, { sign: true }),
            backgroundType: getShareBackgroundType(gain?.toNumber()),
          },
        ],
        infoItems: [
          { title: $st('leverage_open_price'), value: priceText(bought || undefined, symbol) },
          { title: $st('leverage_current_price'), value: priceText(latest, symbol) },
        ],
      }}
    />
  );
}
