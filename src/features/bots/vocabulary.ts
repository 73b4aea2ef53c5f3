/** The two lists of bots. */
export const OrderListStatus = { running: 0, history: 1 } as const;
export type OrderListStatus = (typeof OrderListStatus)[keyof typeof OrderListStatus];

/** The pairs whose bots and orders a list shows: all, or the one that is chosen for trading. */
export const OrderPairType = { all: 0, current: 1, other: 2 } as const;
export type OrderPairType = (typeof OrderPairType)[keyof typeof OrderPairType];

/** How much a card of a running bot tells. */
export const OrderCardMode = { fullMode: 'fullMode', miniMode: 'miniMode', nanoMode: 'nanoMode' } as const;
export type OrderCardMode = (typeof OrderCardMode)[keyof typeof OrderCardMode];

/** Filters of the page with past orders. */
export const HistoryOrderType = { all: 'all', current: 'current', appointed: 'appointed' } as const;
export type HistoryOrderType = (typeof HistoryOrderType)[keyof typeof HistoryOrderType];
