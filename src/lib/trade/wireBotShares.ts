import type { ExchangeOrderType } from './wireOrderTypes';
import type { WireAmount, WireBotRecord, WireTime } from './wireRecords';

/** Bots that their owners share for a part of the profit, after the host `kolFApi`. */
export const BOT_SHARE_PATHS = {
  /** GET with `unique_id`: the bot. POST: how it is shared. */
  bot: '/trading_bot_order',
  /** GET: how one's own bot is shared. The first question makes the share. */
  own: '/fetch_or_create_trading_bot_order',
} as const;

/** After `rebateHost`. GET with `module_tag`: its `benefit_rate`. */
export const BENEFIT_RULE_PATH = '/v2/kol/benefit/rule/config';

export interface WireShareExtra {
  share_code?: string | null;
  /** 1: only people who have the link see it. */
  is_private?: 0 | 1 | null;
}

export interface WireBotShare {
  unique_id: string;
  /** The owner's part of a copy's profit, as a fraction. */
  shared_ration?: WireAmount;
  /** A fraction. */
  fee_rate?: WireAmount;
  /** True, despite its name: who copies the bot may change how it is set up. */
  allow_parameter_hidden?: boolean | null;
  extra_data?: WireShareExtra | null;
}

export interface WireSharedBot extends WireBotShare {
  qv_order_id: string;
  qv_order_type: ExchangeOrderType;
  user_id: string;
  nick_name?: string | null;
  avatar?: string | null;
  share_code?: string | null;
  share_mode?: string | null;
  order_create_time?: WireTime;
  order_end_time?: WireTime;
  order_data?: { payload?: Partial<WireBotRecord> | null } | null;
}
