export const supportIds = {
  link: 'support-link',
  question: (title: string) => `support-question-${title}`,
  chat: 'support-chat',
  /** Choice before the chat: "signIn" or "guest". */
  chatWay: (way: string) => `support-chat-${way}`,
  email: 'support-email',
  /** Entry of the support menu or of a contact page. */
  entry: (name: string) => `support-${name}`,
  code: 'support-code',
  saveCode: 'support-save-code',
  fee: 'support-fee',
  coinFee: (currency: string) => `support-coin-fee-${currency}`,
};
