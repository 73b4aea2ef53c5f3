/*
 * Turns a bot's service record and its owner's profile into the blocks of a share card. The record
 * is first converted to an order, and the kind of order and the platform then decide which blocks
 * are built. The return is worked out from the raw record, because it needs the investment and the
 * opening price, and one result feeds both the headline and the annualized figure. Coins and
 * settings come ready as texts from the parameter module, so the blocks here mostly arrange and
 * label them.
 */
import { DateFormatter } from '@/core/i18n/DateFormatter';
import type { Translate } from '@/core/i18n/translate';
import { annualizedHandle, workingTime } from '@/features/bots';
import { percentText } from '@/lib/common/figures';
import { NumberCommonUtils, UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { convertToExchangeOrder } from '@/lib/trade/orderModel/convertToExchangeOrder';
import type { BotOrder, ExchangeOrder } from '@/lib/trade/orderModel/ExchangeOrder';
import type { WireAmount, WireBotRecord } from '@/lib/trade/wireRecords';
import { isRebalance, type Rebalance } from '../rebalanceBot';
import { rebalanceParams, type ShareParam, sharedCoins } from './rebalanceParams';

/**
 * These values tell the members of ShareBlock apart. The literal types let a check of uiType
 * narrow the data that goes with it.
 */
export const UIType = {
  userInfo: 'userInfo',
  pnlInfo: 'pnlInfo',
  coinList: 'coinList',
  title: 'title',
  paramList: 'paramList',
} as const;

/**
 * The object exists at run time as well as in the type, so an incoming platform name can be
 * checked against its keys. Keys and values must stay equal for that check to work.
 */
export const PlatformType = { web: 'web', app: 'app' } as const;
export type PlatformType = (typeof PlatformType)[keyof typeof PlatformType];

interface ShareRecord {
  qv_order: WireBotRecord;
  user_info: { head_path?: string | null; nickname?: string | null };
}

/**
 * The percent is finished text such as "70%", not a number to calculate with.
 */
interface ShareCoin {
  coinBase: string;
  coin: string;
  percent: string;
}

/** A part of the card that tells of a shared bot. */
export type ShareBlock =
  | {
      uiType: typeof UIType.userInfo;
      data: { avatar?: string | null; nickname?: string | null; symbol: string; strategy: string };
    }
  | { uiType: typeof UIType.pnlInfo; data: { annualized: string; details: [title: string, value: string][] } }
  | { uiType: typeof UIType.title }
  | { uiType: typeof UIType.paramList; data: ShareParam[] }
  | { uiType: typeof UIType.coinList; data: { details: ShareCoin[] } };

/**
 * Fields under the names that the service uses. The record is cast to this shape without a check,
 * so each one may be missing.
 */
interface ProfitData {
  total_profit?: WireAmount;
  quote_total_investment?: WireAmount;
  base_total_investment?: WireAmount;
  open_price?: WireAmount;
}

/**
 * Return of the bot by its record, in percent: 0 without a record, nothing where the record lacks the profit or the
 * investment.
 */
export function profitPercentCreator({ originOrderData }: BotOrder): string | undefined {
  const data = originOrderData.qv_order_data as ProfitData | null | undefined;
  if (!data) return '0';
  // Coins that were brought count at the opening price: 0.01 * 40000 + 600 makes an investment of
  // 1000.
  const investment = SafeDecimal.mul(data.base_total_investment, data.open_price).add(data.quote_total_investment);
  // A missing profit stays undefined here. Read as 0, it would show a return of 0% that nobody
  // knows.
  const profit = SafeDecimal.known(data.total_profit);
  // The comparison also keeps an investment of 0 from being a divisor. A profit of 50 on 1000
  // gives "5.00".
  return investment.gt(0) ? profit?.div(investment).mul(100).toFixed(2) : undefined;
}

/** Annualized return, as on the bot's card. */
export const annualizedCreator = (bot: BotOrder, profitPercent: string | undefined): string =>
  annualizedHandle(profitPercent === undefined ? undefined : Number(profitPercent), workingTime(bot));

/** How long the bot has worked: "02d 04h 15m". Days are left out on the first day. */
function lasting(bot: BotOrder, $st: Translate): string {
  const { day, hour, minute } = DateFormatter.getFormatTimeLasting(workingTime(bot));
  const two = (count: number) => NumberCommonUtils.complementDigit(count, 2);
  // The space belongs to the days, so a bot of four hours and a quarter reads "04h 15m" with no
  // gap in front.
  const days = day > 0 ? `${two(day)}${$st('grid_order_lasting_day')} ` : '';
  return `${days}${two(hour)}${$st('grid_order_lasting_hour')} ${two(minute)}${$st('grid_order_lasting_minute')}`;
}

/**
 * The order is undefined if the record can't be converted. The owner is still shown then, with an
 * empty symbol and strategy.
 */
function userBlock(order: ExchangeOrder | undefined, { head_path, nickname }: ShareRecord['user_info']): ShareBlock {
  const isPortfolio = isRebalance(order);
  return {
    uiType: UIType.userInfo,
    data: {
      avatar: head_path,
      nickname,
      symbol: order && !isPortfolio ? `${order.baseDisplay}/${order.quote}` : '',
      strategy: isPortfolio ? 'rebalanced_bot' : (order?.orderType ?? ''),
    },
  };
}

function profitBlock(bot: Rebalance, $st: Translate): ShareBlock {
  // Undefined if the return is unknown, and both figures below have to cope with that.
  const percent = profitPercentCreator(bot);
  const { rebalanceRecordCount: count } = bot.exchangeSROrder;
  return {
    uiType: UIType.pnlInfo,
    data: {
      annualized: percentText(percent, { sign: true }),
      details: [
        [$st('annualized_return'), annualizedCreator(bot, percent)],
        [$st(bot.isRunning ? 'lasting' : 'lasting_closed'), lasting(bot, $st)],
        [$st('grid_share_sr_rebalance_new_count'), String(count ?? UNKNOWN_FIGURE)],
      ],
    },
  };
}

function coinBlock(bot: Rebalance): ShareBlock {
  // The coins arrive filtered, sorted and with their shares as text, so their order must be kept.
  const details = sharedCoins(bot).map(({ base, baseDisplay, percent }) => ({
    coinBase: base,
    coin: baseDisplay,
    percent,
  }));
  return { uiType: UIType.coinList, data: { details } };
}

/**
 * Parts of a shared bot's card, from top to bottom. For other bots than portfolios, the website only gets the part
 * about their owner, and the app gets none.
 */
export function convertShareDataV2(
  platform: PlatformType,
  { qv_order, user_info }: ShareRecord,
  $st: Translate,
): ShareBlock[] {
  const order = convertToExchangeOrder(qv_order);
  const isWeb = platform === PlatformType.web;
  // Built before the kind of bot is checked, since the website shows the owner for other bots and
  // for records that couldn't be converted, too.
  const user = isWeb ? [userBlock(order, user_info)] : [];
  // The platform may be a name outside its type at run time. Such a name gets an empty list, as
  // "tv" does, instead of the app's blocks.
  if (!isRebalance(order) || !Object.hasOwn(PlatformType, platform)) return user;
  const params: ShareBlock = { uiType: UIType.paramList, data: rebalanceParams(order, $st) };
  const coins = coinBlock(order);
  return isWeb ? [...user, profitBlock(order, $st), { uiType: UIType.title }, params, coins] : [coins, params];
}
