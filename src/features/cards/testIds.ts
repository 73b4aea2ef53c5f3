export const cardIds = {
  /** Button that leads users without a card to the form for their first one. */
  addFirst: 'cards.addFirst',
  agree: 'cards.agree',
  authorize: 'cards.authorize',
  continue: 'cards.continue',
  history: 'cards.history',
  /** Guide that tells why the chosen card can't pay, or what would help. */
  guide: 'cards.guide',
  guideAction: 'cards.guideAction',
  /** Line that opens the check of a card that can pay already. */
  check: 'cards.check',
  field: (name: string) => `cards.field.${name}`,
  error: (name: string) => `cards.error.${name}`,
  submit: 'cards.submit',
  back: 'cards.back',
  cvv: 'cards.cvv',
  processing: 'cards.processing',
  openBank: 'cards.openBank',
  hide: 'cards.hide',
  result: 'cards.result',
  resultAction: 'cards.resultAction',
};
