/*
 * Builds the content of a share picture from a dual order, its returns, the index price and the
 * time left. The order's state picks two of the items: the latest return and the settlement price
 * once it is settled, the current price and the time left before that. The yearly return and the
 * strike are there in both cases.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { useDualIndexPriceWithEnable } from '@/core/market/dualIndexHooks';
import { getShareBackgroundType, type ShareData } from '@/features/sharing';
import { percentText, priceText } from '@/lib/common/figures';
import { isBaseSide, isSettled } from '@/lib/earn/dualFigures';
import { DualInvestTag, type WireDualOrder } from '@/lib/earn/wireDual';
import { useTimeLeft } from '../parts/times';
import { useIndexMarket } from '../parts/useIndexMarket';
import { latestReturn, yearlyReturn } from './shareFigures';

/** Content of a picture that the user shares of an investment: its return and its terms, but no amount. */
export function useDualPicture(order: WireDualOrder): ShareData {
  const $st = useStr();
  const { base, quote, currency, strike, delivery_price, expire_time } = order;
  // The second argument turns false once the order is settled, because the index price is then no
  // longer shown.
  const index = useDualIndexPriceWithEnable(base, !isSettled(order), quote)?.index;
  const market = useIndexMarket(order);
  const left = useTimeLeft(expire_time);
  const isTakeProfit = order.invest_tag === DualInvestTag.takeProfit;
  // The invested coin comes first: BTC/USDT for an order on the base side, USDT/BTC for one on the
  // other side. The name, the coins and the slogan all rely on this order.
  const [own, other] = isBaseSide(order) ? [base, currency] : [currency, base];
  // Undefined for an order that doesn't expire after its creation, hence the optional call below.
  const yearly = yearlyReturn(order);
  const exact = { exact: true } as const;
  const now = isSettled(order)
    ? [
        { title: $st('dual_v2_latest_roi'), value: percentText(latestReturn(order), { sign: true }) },
        { title: $st('dual_v2_order_settle_price'), value: priceText(delivery_price, market) },
      ]
    : [
        { title: $st('dual_current_price'), value: priceText(index, market) },
        { title: $st('dual_v2_settle_distance'), value: left },
      ];
  return {
    botName: `${own}/${other}`,
    kind: $st(isTakeProfit ? 'dual_take_profit' : 'dual_title'),
    coins: [own, other],
    slogan: isTakeProfit
      ? $st('dual_v2_profit_taker_share_des', { coin: own })
      : $st('dual_v2_coin_share_des', { coin1: own, coin2: other }),
    newProfitItems: [
      {
        title: $st('dual_annualized'),
        value: percentText(yearly, { sign: true }),
        backgroundType: getShareBackgroundType(yearly?.toNumber()),
      },
    ],
    infoItems: [
      {
        title: $st(isTakeProfit ? 'dual_v2_coin_take_profit_price' : 'dual_strike_short'),
        value: priceText(strike, exact),
      },
      ...now,
    ],
  };
}
