export const transferIds = {
  maintenance: 'transfer-maintenance',
  /** Coin in the list of all coins. */
  choice: (coin: string) => `transfer-choice-${coin}`,
  /** Figure about the balance of a coin: "available", "total", "left", "frozen" or "minimum". */
  balance: (name: string) => `transfer-balance-${name}`,
  whyAvailable: 'transfer-why-available',
  history: 'transfer-history',
  noticeAction: 'transfer-notice-action',
  addressBook: 'transfer-address-book',
  savedAddresses: 'transfer-saved-addresses',
  memo: 'transfer-memo',
  amount: 'transfer-amount',
  fee: 'transfer-fee',
  arrives: 'transfer-arrives',
  submit: 'transfer-submit',
  followWithdrawal: 'transfer-follow',
  saveAddress: 'transfer-save-address',
  walletSwitch: 'transfer-wallet-switch',
  turn: 'transfer-turn',
  receive: 'transfer-receive',
  send: 'transfer-send',
};

export const historyIds = {
  tab: (type: 'deposit' | 'withdraw') => `history-tab-${type}`,
  record: 'history-record',
  status: 'history-status',
  addressMore: 'history-address-more',
  cancel: 'history-cancel',
};

export const depositIds = {
  history: 'deposit-history',
  attention: 'deposit-attention',
  attentionTick: 'deposit-attention-tick',
  attentionNext: 'deposit-attention-next',
  address: 'deposit-address',
  memo: 'deposit-memo',
  copyAddress: 'deposit-copy-address',
  showQrCode: 'deposit-show-qr-code',
  qrCode: 'deposit-qr-code',
  tips: 'deposit-tips',
};
