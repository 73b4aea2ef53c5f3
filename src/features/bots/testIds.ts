export const botIds = {
  create: 'bot-create',
  history: 'bot-history',
  /** Below an amount that the balance is too low for. */
  getMore: 'bot-get-more',
  data: 'bot-data',
  /** The line over the list that names the filter and opens it. */
  filter: 'bot-filter',
  list: 'bot-list',
  /** In place of the list for whoever has never had a bot. */
  first: 'bot-first',
  /** The same for whoever has had some. */
  none: 'bot-none',
  /** By the bot's id. */
  card: (id: string) => `bot-card-${id}`,
  lasting: 'bot-lasting',
  /** Names the bot that this one copies. */
  copyOf: 'bot-copy-of',
  /** Of the figures of a copy, by the side on which the tab stands. */
  copyInfo: (tab: string) => `bot-copy-info-${tab}`,
  /** Of the block with investment and profit. */
  invested: 'bot-invested',
  totalProfit: 'bot-total-profit',
  unrealized: 'bot-unrealized',
  totalWithTaken: 'bot-total-with-taken',
  price: 'bot-price',
  /** Covers a card while the bot is opened or closed. */
  work: 'bot-work',
  share: 'bot-share',
  detail: 'bot-detail',
  stop: 'bot-stop',
  more: 'bot-more',
  /** At the top of a bot's page. */
  pageMore: 'bot-page-more',
  /** A row of the more sheet, by its type. */
  operation: (type: string) => `bot-operation-${type}`,
  /** Covers the app while money is on its way. */
  moving: 'bot-moving',
  stopWaiting: 'bot-stop-waiting',
  releaseChoice: (id: string) => `bot-release-${id}`,
  releaseChosen: 'bot-release-chosen',
  /** Of the page that celebrates a profit. */
  released: 'bot-released',
  releasedClose: 'bot-released-close',
  releasedDone: 'bot-released-done',
  /** Of the sheet that puts more into a bot. */
  amount: 'bot-amount',
  chart: 'bot-chart',
  chartNote: 'bot-chart-note',
  /** In place of the line, as long as there is next to nothing to draw. */
  youngChart: 'bot-young-chart',
  withdrawn: 'bot-withdrawn',
  transfer: (id: string) => `bot-transfer-${id}`,
  note: 'bot-note',
  noteField: 'bot-note-field',
  notePublish: 'bot-note-publish',
  /** Of the sheet that stops a bot: turn its coins into one, or keep them. */
  coins: (converts: boolean) => `bot-coins-${converts ? 'convert' : 'keep'}`,
  /** How a closed bot ended. */
  ended: 'bot-ended',
  /** Of the filter sheet. */
  cardMode: (mode: string) => `bot-card-mode-${mode}`,
  pairs: (type: number) => `bot-pairs-${type}`,
  kind: (name: string) => `bot-kind-${name}`,
  /** What the bot behind a link was set up with. */
  shared: 'bot-shared',
  recover: 'bot-recover',
  copyId: 'bot-copy-id',
  /** One of the orders that a bot has placed. */
  order: 'bot-order',
  historyFilter: 'bot-history-filter',
  earlierHistory: 'bot-earlier-history',
};
