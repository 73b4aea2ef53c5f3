/**
 * Holds the test ids of the dual pages, one object for each area, with the area's name as the
 * prefix. An element that occurs once has a fixed string, while repeated ones have a function that
 * builds the id from a value: day(2) gives dual.day.2.
 */
export const dualIds = {
  /** A row on the page of all products that earn something, or on the home page of dual investments. */
  entry: (name: string) => `dual.entry.${name}`,
  group: (base: string, side: string) => `dual.group.${base}.${side}`,
  day: (index: number) => `dual.day.${index}`,
  // Stays with the product when the list changes its order, whereas productAt belongs to the
  // place.
  product: (id: string) => `dual.product.${id}`,
  /** A product by its place in the list. */
  productAt: (index: number) => `dual.productAt.${index}`,
  invest: 'dual.invest',
  currency: (coin: string) => `dual.currency.${coin}`,
  continue: 'dual.continue',
  above: 'dual.above',
  below: 'dual.below',
  // A pattern that looks for dual.order without the next dot also matches dual.orderState.
  order: (id: string) => `dual.order.${id}`,
  orderState: 'dual.orderState',
  collect: 'dual.collect',
  collectUntil: 'dual.collectUntil',
  callOff: 'dual.callOff',
  brought: 'dual.brought',
  chart: 'dual.chart',
  annualized: 'dual.annualized',
  chooseDays: 'dual.chooseDays',
  chooseStrike: 'dual.chooseStrike',
  search: 'dual.search',
  filter: (name: string) => `dual.filter.${name}`,
  filterEnd: (index: number) => `dual.filterEnd.${index}`,
  minStrike: 'dual.minStrike',
  maxStrike: 'dual.maxStrike',
  show: 'dual.show',
  reset: 'dual.reset',
  result: (index: number) => `dual.result.${index}`,
  history: 'dual.history',
};

export const dualPlanIds = {
  plan: (id: string) => `dualPlan.${id}`,
  knowsRisk: 'dualPlan.knowsRisk',
  // Takes both numbers, so that the same answer number under two questions stays distinct:
  // answer(1, 2) gives dualPlan.answer.1.2.
  answer: (question: number, answer: number) => `dualPlan.answer.${question}.${answer}`,
  submit: 'dualPlan.submit',
  failed: 'dualPlan.failed',
  retry: 'dualPlan.retry',
  passed: 'dualPlan.passed',
  records: 'dualPlan.records',
  contact: 'dualPlan.contact',
  dailyCheck: 'dualPlan.dailyCheck',
};

/**
 * The prefix keeps these apart from members of the same name in dualIds: entry('a') is
 * dualProfit.entry.a here and dual.entry.a there.
 */
export const dualProfitIds = {
  /** A suggested product of a coin. */
  ready: (base: string) => `dualProfit.ready.${base}`,
  entry: (id: string) => `dualProfit.entry.${id}`,
  product: (id: string) => `dualProfit.product.${id}`,
};

export const dualTrialIds = { claim: 'dualTrial.claim', history: 'dualTrial.history' };

export const dualOverviewIds = {
  invested: 'dualOverview.invested',
  day: 'dualOverview.day',
  dayInfo: 'dualOverview.dayInfo',
  total: (coin: string) => `dualOverview.total.${coin}`,
  coin: 'dualOverview.coin',
  profit: 'dualOverview.profit',
};

/**
 * The ids picture and post belong to the rows of the share sheet, and attach to the button that
 * picks an order for a post.
 */
export const dualShareIds = {
  share: 'dualShare.share',
  picture: 'dualShare.picture',
  post: 'dualShare.post',
  attach: 'dualShare.attach',
  /** An investment that is attached to somebody else's post. */
  posted: 'dualShare.posted',
};
