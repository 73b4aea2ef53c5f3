export const CopyBotOrderFollowersListSortType = {
  time_asc: 'time_asc',
  time_desc: 'time_desc',
  amount_asc: 'amount_asc',
  amount_desc: 'amount_desc',
  profit_asc: 'profit_asc',
  profit_desc: 'profit_desc',
} as const;
export type CopyBotOrderFollowersListSortType =
  (typeof CopyBotOrderFollowersListSortType)[keyof typeof CopyBotOrderFollowersListSortType];

export const CopyBotOrderOperationType = {
  ORDER_OPEN: 'order_open',
  INVEST_IN: 'invest_in',
  INVEST_OUT: 'invest_out',
  ORDER_CLOSE: 'order_close',
  SUB_ORDER_OPEN: 'sub_order_open',
  SUB_ORDER_CLOSE: 'sub_order_close',
  SUB_ORDER_MARGIN_IN: 'sub_order_margin_in',
  SUB_ORDER_MARGIN_OUT: 'sub_order_margin_out',
  SUB_ORDER_INVEST_IN: 'sub_order_invest_in',
  SUB_ORDER_INVEST_OUT: 'sub_order_invest_out',
} as const;
export type CopyBotOrderOperationType = (typeof CopyBotOrderOperationType)[keyof typeof CopyBotOrderOperationType];

export const CopyBotOrderOperationReasonByType = {
  FOLLOW_KOL: 'follow_kol',
  USER_CANCEL: 'user_cancel',
  LOSS_STOP: 'loss_stop',
  PROFIT_STOP: 'profit_stop',
} as const;
export type CopyBotOrderOperationReasonByType =
  (typeof CopyBotOrderOperationReasonByType)[keyof typeof CopyBotOrderOperationReasonByType];

/** How the copier's profit is shared; a copy bot without a mode counts as `simple`. */
export const CopyBotOrderShareModeType = {
  simple: 'simple',
  water_line: 'water_line',
} as const;
export type CopyBotOrderShareModeType = (typeof CopyBotOrderShareModeType)[keyof typeof CopyBotOrderShareModeType];

export const CopyBotOrderBatchCloseType = {
  all: 'all',
  fixed: 'fixed',
} as const;
export type CopyBotOrderBatchCloseType = (typeof CopyBotOrderBatchCloseType)[keyof typeof CopyBotOrderBatchCloseType];
