export const transferIds = {
  maintenance: 'transfer-maintenance',
};

export const historyIds = {
  tab: (type: 'deposit' | 'withdraw') => `history-tab-${type}`,
  record: 'history-record',
  status: 'history-status',
  addressMore: 'history-address-more',
  cancel: 'history-cancel',
};
