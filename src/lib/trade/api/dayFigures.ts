import { map, type Observable } from 'rxjs';
import { hosts } from '@/lib/common/dependency';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { numberOf } from '../orderModel/readWire';
import { parseDisplay } from '../symbolNames';
import type { WireBotAsset, WireDay, WireDayStart } from '../wireBotAnswers';
import { ExchangeOrderType } from '../wireOrderTypes';
import { authorizedBare } from './calls';

/** Worth and profit of a bot today, in US dollars. */
export interface BotDay {
  qvOrderId: string;
  qvOrderType: WireBotAsset['qv_order_type'];
  subQvOrderType?: string;
  exchange: string;
  /** Base coin; the coins of a portfolio are joined by "/". */
  base: string;
  quote: string;
  baseDisplay: string;
  isLeverage: boolean;
  assetsTotalInUSD: number;
  investment: number;
  /** Share of this bot in the investment of all bots, in percent. All shares make 100. */
  investPercent: number;
  profitToday: number;
  historyProfit: number;
}

const PORTFOLIOS: readonly ExchangeOrderType[] = [ExchangeOrderType.SR, ExchangeOrderType.martingale];

/** Names of a bot's coins. A portfolio has the name that its owner gave it, or else the names of all its coins. */
function namesOf({ qv_order_type, base, quote, qv_order_data }: WireBotAsset) {
  const { baseDisplay, isLeverage } = parseDisplay(base, quote);
  if (!PORTFOLIOS.includes(qv_order_type)) return { base, baseDisplay, isLeverage };
  const coins = (qv_order_data?.portfolio ?? []).filter(({ is_deleted }) => !is_deleted).map((coin) => coin.base);
  const displays = coins.map((coin) => parseDisplay(coin, quote).baseDisplay);
  return { base: coins.join('/'), baseDisplay: qv_order_data?.user_order_name || displays.join('/'), isLeverage };
}

const WHOLE = new SafeDecimal(100);

/** Shares in percent with two decimals. The last share takes what rounding leaves. */
function sharesOf(investments: readonly SafeDecimal[]): number[] {
  const total = SafeDecimal.sum(investments);
  if (total.isZero()) return investments.map(() => 0);
  const shares = investments.map((each) => each.mul(WHOLE).div(total).toDP(2, SafeDecimal.ROUND_DOWN));
  const rest = shares.reduce((left, share) => left.sub(share), WHOLE);
  return shares.map((share, index) => (index === shares.length - 1 ? share.add(rest) : share).toNumber());
}

/** The user's bots, largest investment first. */
function readBots(assets: readonly WireBotAsset[]): BotDay[] {
  const sorted = assets
    .map((asset) => ({ asset, investment: new SafeDecimal(asset.investment) }))
    .sort((one, other) => other.investment.comparedTo(one.investment));
  const shares = sharesOf(sorted.map(({ investment }) => investment));
  return sorted.map(({ asset, investment }, index) => ({
    qvOrderId: asset.qv_order_id,
    qvOrderType: asset.qv_order_type,
    subQvOrderType: asset.qv_order_data?.qv_order_sub_type,
    exchange: asset.exchange,
    quote: asset.quote,
    ...namesOf(asset),
    assetsTotalInUSD: numberOf(asset.assets_total_in_usd),
    investment: investment.toNumber(),
    investPercent: shares[index] ?? 0,
    profitToday: numberOf(asset.profit_today),
    historyProfit: numberOf(asset.total_profit),
  }));
}

/** Results of the user's bots and accounts since the day began, in US dollars. */
export const dayFigures = {
  queryCurrentDayProfitAndLoss: (): Observable<{
    botAssets: BotDay[];
    initAssets: number;
    deposit: number;
    withdraw: number;
  }> =>
    authorizedBare.get<WireDay | undefined>(`${hosts().TRADE_HOST}/assets/today`).pipe(
      map((day) => ({
        botAssets: readBots(day?.bot_assets ?? []),
        initAssets: numberOf(day?.init_assets),
        deposit: numberOf(day?.deposit),
        withdraw: numberOf(day?.withdraw),
      })),
    ),

  getSpotAndFundTodayInitAsset: () =>
    authorizedBare.get<WireDayStart>(`${hosts().TRADE_HOST}/assets/today_init`).pipe(
      map((start) => ({
        spotInitAssets: numberOf(start.spot_init_assets),
        fundInitAssets: numberOf(start.fund_init_assets),
        futureInitAssets: numberOf(start.future_init_assets),
        deposit: numberOf(start.deposit),
        withdraw: numberOf(start.withdraw),
      })),
    ),
};
