export const botIds = {
  create: 'bot-create',
  history: 'bot-history',
  /** Link below an amount that the balance is too low for. */
  getMore: 'bot-get-more',
  data: 'bot-data',
  /** The line over the list that names the filter and opens it. */
  filter: 'bot-filter',
  list: 'bot-list',
  /** Stands in place of the list for users who have never had a bot. */
  first: 'bot-first',
  /** Stands in place of the list for users who have had bots before. */
  none: 'bot-none',
  /** Card of a bot, by the bot's id. */
  card: (id: string) => `bot-card-${id}`,
  lasting: 'bot-lasting',
  /** Names the bot that this one copies. */
  copyOf: 'bot-copy-of',
  /** A tab with figures of a copy, by the side on which it stands. */
  copyInfo: (tab: string) => `bot-copy-info-${tab}`,
  /** Figures in the block with investment and profit. */
  invested: 'bot-invested',
  totalProfit: 'bot-total-profit',
  unrealized: 'bot-unrealized',
  totalWithTaken: 'bot-total-with-taken',
  price: 'bot-price',
  /** Overlay on a card while the bot starts, changes or stops. */
  work: 'bot-work',
  share: 'bot-share',
  detail: 'bot-detail',
  stop: 'bot-stop',
  more: 'bot-more',
  /** The "more" button at the top of a bot's page. */
  pageMore: 'bot-page-more',
  /** A row of the more sheet, by its type. */
  operation: (type: string) => `bot-operation-${type}`,
  /** Covers the app while money is on its way. */
  moving: 'bot-moving',
  stopWaiting: 'bot-stop-waiting',
  releaseChoice: (id: string) => `bot-release-${id}`,
  releaseChosen: 'bot-release-chosen',
  /** Parts of the page that celebrates a profit. */
  released: 'bot-released',
  releasedClose: 'bot-released-close',
  releasedDone: 'bot-released-done',
  /** Field for the amount that is added to a bot or taken out. */
  amount: 'bot-amount',
  chart: 'bot-chart',
  chartNote: 'bot-chart-note',
  /** Stands in place of a chart's line as long as there is next to nothing to draw. */
  youngChart: 'bot-young-chart',
  withdrawn: 'bot-withdrawn',
  transfer: (id: string) => `bot-transfer-${id}`,
  note: 'bot-note',
  noteField: 'bot-note-field',
  notePublish: 'bot-note-publish',
  /** A choice in the sheet that stops a bot: turn its coins into one, or keep them. */
  coins: (converts: boolean) => `bot-coins-${converts ? 'convert' : 'keep'}`,
  /** How a closed bot ended. */
  ended: 'bot-ended',
  /** Choices in the filter sheet. */
  cardMode: (mode: string) => `bot-card-mode-${mode}`,
  pairs: (type: number) => `bot-pairs-${type}`,
  kind: (name: string) => `bot-kind-${name}`,
  /** Settings of the bot behind a link. */
  shared: 'bot-shared',
  recover: 'bot-recover',
  copyId: 'bot-copy-id',
  /** One of the orders that a bot has placed. */
  order: 'bot-order',
  historyFilter: 'bot-history-filter',
  earlierHistory: 'bot-earlier-history',
};
