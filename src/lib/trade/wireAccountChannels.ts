/** Channels of the account websocket. */
export const DataType = {
  exchangeOrder: 'zorvik_order',
  botOrder: 'qv_order',
  announcement: 'web_notice',
  balance: 'balance',
  zorvik_wallet: 'zorvik_wallet',
  zorvik_trigger: 'zorvik_trigger',
  zorvik_online_notify: 'zorvik_online_notify',
  kelvo_balance: 'kelvo_balance',
  kelvo_transaction: 'kelvo_transaction',
  leverage: 'leverage',
  isolated_mode: 'isolated_mode',
  position_mode: 'position_mode',
  ping: 'ping',
  pong: 'pong',
  all: 'all',
} as const;
/**
 * Union of the channel names as sent, such as "zorvik_order", not of the keys such as
 * `exchangeOrder`. Without `as const` above it would widen to any string.
 */
export type DataType = (typeof DataType)[keyof typeof DataType];
