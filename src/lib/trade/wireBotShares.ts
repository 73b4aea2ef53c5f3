import type { ExchangeOrderType } from './wireOrderTypes';
import type { WireAmount, WireBotRecord, WireTime } from './wireRecords';

/** Paths for bots that their owners share for a part of the profit, at the host `kolFApi`. */
export const BOT_SHARE_PATHS = {
  /** GET with `unique_id` reads a shared bot. POST sets how the bot is shared. */
  bot: '/trading_bot_order',
  /** GET reads how the user's own bot is shared. The first request creates the share. */
  own: '/fetch_or_create_trading_bot_order',
} as const;

/**
 * Path for the terms of one of the exchange's programs, at the host `rebateHost`. GET with the program's `module_tag`
 * answers its `benefit_rate`.
 */
export const BENEFIT_RULE_PATH = '/v2/kol/benefit/rule/config';

export interface WireShareExtra {
  share_code?: string | null;
  /** 1 shows the bot only to people who have the link. */
  is_private?: 0 | 1 | null;
}

export interface WireBotShare {
  unique_id: string;
  /** Share of a copy's profit that goes to the owner, as a fraction. */
  shared_ration?: WireAmount;
  /** A fraction: 0.05 is 5%. */
  fee_rate?: WireAmount;
  /** Whether users who copy the bot may change its settings, despite the field's name. */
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
