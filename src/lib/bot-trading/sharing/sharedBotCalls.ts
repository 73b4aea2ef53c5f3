import { map, type Observable, of, switchMap, throwError } from 'rxjs';
import { AuthType } from '../../common/authHeaders';
import { hosts } from '../../common/dependency';
import { Network } from '../../common/Network';
import { authorized } from '../../trade/api/calls';
import { convertToExchangeOrder } from '../../trade/orderModel/convertToExchangeOrder';
import type { ExchangeOrder } from '../../trade/orderModel/ExchangeOrder';
import {
  BENEFIT_RULE_PATH,
  BOT_SHARE_PATHS,
  type WireBotShare,
  type WireSharedBot,
  type WireShareExtra,
} from '../../trade/wireBotShares';
import { ExchangeOrderType } from '../../trade/wireOrderTypes';
import type { WireAmount } from '../../trade/wireRecords';

/** Terms on which a bot is shared. Rates are fractions. */
export interface ShareSettings {
  share_ratio?: WireAmount;
  fee_rate?: WireAmount;
  /** True when users who copy the bot may change its settings. */
  allow_parameter_hidden?: boolean | null;
  shared_id?: string;
  extra_data?: WireShareExtra | null;
}

export type NewShareSettings = Omit<ShareSettings, 'shared_id'> & {
  qv_order_id: string;
  qv_order_type: ExchangeOrderType;
};

const { gridV4Futures, gridV5, SR, copy_bot } = ExchangeOrderType;
const SHARABLE: readonly ExchangeOrderType[] = [gridV4Futures, gridV5, SR, copy_bot];

const service = (path: keyof typeof BOT_SHARE_PATHS): string => hosts().kolFApi + BOT_SHARE_PATHS[path];

/** The shared bot as an order: the bot's own record, with the times and terms of the share. */
function orderOf(share: WireSharedBot): ExchangeOrder | undefined {
  const { qv_order_type, qv_order_id, order_data } = share;
  const record = order_data?.payload;
  if (!record || !SHARABLE.includes(qv_order_type)) return undefined;
  return convertToExchangeOrder({
    ...record,
    qv_order_type,
    qv_order_id,
    qv_order_data: {
      ...record.qv_order_data,
      create_time: share.order_create_time,
      close_time: share.order_end_time,
      share_ratio: share.shared_ration,
      share_mode: share.share_mode,
    },
  });
}

const toSharedBot = (share: WireSharedBot, parseOrder: ExchangeOrder) => ({
  qv_order_id: share.qv_order_id,
  order_share_id: share.unique_id,
  user_info: { nickname: share.nick_name, head_path: share.avatar },
  allow_parameter_modify: share.allow_parameter_hidden,
  parseOrder,
  orderFeedData: share,
  share_code: share.extra_data?.share_code || share.share_code,
  is_private: share.extra_data?.is_private,
  user_id: share.user_id,
});

export type SharedBot = ReturnType<typeof toSharedBot>;

/** The bot behind a link. The id comes from outside: it goes into the query as a value, never into the address. */
export const getOrderInfoByShareId = (unique_id: string, authType: AuthType = AuthType.None): Observable<SharedBot> =>
  Network.get<WireSharedBot>({ url: service('bot'), data: { unique_id }, authType }).pipe(
    switchMap((share) => {
      const order = orderOf(share);
      return order ? of(toSharedBot(share, order)) : throwError(() => 'error order type');
    }),
  );

export const getOrderShareInfo = (qv_order_id: string, qv_order_type: ExchangeOrderType): Observable<ShareSettings> =>
  authorized
    .get<WireBotShare>(service('own'), { qv_order_id, qv_order_type })
    .pipe(
      map(({ unique_id, shared_ration, ...rest }) => ({ ...rest, share_ratio: shared_ration, shared_id: unique_id })),
    );

export const submitOrderShareInfo = (settings: NewShareSettings): Observable<unknown> =>
  authorized.post(service('bot'), settings);

/** Terms of one of the exchange's programs, such as the one for sharing bots. */
export const getRatioConfig = (module_tag: string): Observable<{ benefit_rate?: WireAmount }> =>
  authorized.get(hosts().rebateHost + BENEFIT_RULE_PATH, { module_tag });

/** Path on the website for each type of bot; all other types are shown with the futures grids. */
const PAGES: Partial<Record<ExchangeOrderType, string>> = { [SR]: 'sr', [gridV5]: 'a' };

interface Share {
  sharedId: string;
  locale?: string;
  orderType: ExchangeOrderType;
}

/** Link to a shared bot; undefined for accounts that can't share by link. */
export function getShareUriBySharedId({ sharedId, locale, orderType }: Share): string | undefined {
  const { shareHost } = hosts();
  if (!shareHost) return undefined;
  const language = locale ? `?l=${encodeURIComponent(locale)}` : '';
  return `${shareHost}/${PAGES[orderType] ?? 's'}/${encodeURIComponent(sharedId)}${language}`;
}
