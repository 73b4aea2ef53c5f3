export const transferIds = {
  maintenance: 'transfer-maintenance',
  /** In the list of all coins. */
  choice: (coin: string) => `transfer-choice-${coin}`,
};

export const historyIds = {
  tab: (type: 'deposit' | 'withdraw') => `history-tab-${type}`,
  record: 'history-record',
  status: 'history-status',
  addressMore: 'history-address-more',
  cancel: 'history-cancel',
};
