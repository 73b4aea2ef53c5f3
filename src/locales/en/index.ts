/*
 * Provides the English texts in two ways: those of the start are imported together with this
 * module, the others sit behind loaders that import a JSON file when they are called. The types at
 * the end are derived from the same objects, so a new entry in `areas` or `failures` also adds the
 * keys of its file to `MessageKey`. The checks in `texts.test.ts` compare the keys that a screen's
 * modules mention with the areas named for that screen.
 */
import common from './common.json';
import ui from './ui.json';

/**
 * Texts of the tabs, of `src/ui` and of messages that any page can show. They are part of the start script, so they are
 * plain texts.
 */
export const startTexts = { ...common, ...ui };

/**
 * Files of texts, one for each area. An area loads with the screens whose `lazyScreenWith` names it. A key stands in
 * one file only.
 */
export const areas = {
  // Each value is a function, since a bare `import()` would start to load its file as soon as this
  // module runs. The name of an entry has to equal the name of its file: `texts.test.ts` knows an
  // area by its file, but screens name it by the entry, so with two different names the test would
  // report the texts as missing.
  accountMove: () => import('./accountMove.json'),
  addressBook: () => import('./addressBook.json'),
  appVersion: () => import('./appVersion.json'),
  arbitrage: () => import('./arbitrage.json'),
  arbitrageLife: () => import('./arbitrageLife.json'),
  arbitrageRecords: () => import('./arbitrageRecords.json'),
  assets: () => import('./assets.json'),
  botBonus: () => import('./botBonus.json'),
  botCopies: () => import('./botCopies.json'),
  botDetail: () => import('./botDetail.json'),
  // A kind of bot may take the texts that it says of itself from here or from `bots`. The tests
  // require that `screens.ts` names both areas, so that lists and the catalogue have these texts.
  botCreate: () => import('./botCreate.json'),
  botLife: () => import('./botLife.json'),
  botShare: () => import('./botShare.json'),
  bankPayment: () => import('./bankPayment.json'),
  // The name of a bot has to stand in this file, and so has the title of a form that serves as a
  // name: names show before the cards of the bots have loaded, and the tests accept no other area
  // for them.
  bots: () => import('./bots.json'),
  dual: () => import('./dual.json'),
  dualPlans: () => import('./dualPlans.json'),
  dualRecords: () => import('./dualRecords.json'),
  dollars: () => import('./dollars.json'),
  coinHistory: () => import('./coinHistory.json'),
  buyCrypto: () => import('./buyCrypto.json'),
  cards: () => import('./cards.json'),
  closeAccount: () => import('./closeAccount.json'),
  charts: () => import('./charts.json'),
  copyBot: () => import('./copyBot.json'),
  copyBots: () => import('./copyBots.json'),
  combinedCharts: () => import('./combinedCharts.json'),
  conditionalForm: () => import('./conditionalForm.json'),
  conditionalLife: () => import('./conditionalLife.json'),
  convert: () => import('./convert.json'),
  experts: () => import('./experts.json'),
  feed: () => import('./feed.json'),
  fund: () => import('./fund.json'),
  exports: () => import('./exports.json'),
  fundingAccounts: () => import('./fundingAccounts.json'),
  gridAdjust: () => import('./gridAdjust.json'),
  gridKinds: () => import('./gridKinds.json'),
  gridRecords: () => import('./gridRecords.json'),
  gridRules: () => import('./gridRules.json'),
  leveragedQuiz: () => import('./leveragedQuiz.json'),
  leveragedTokens: () => import('./leveragedTokens.json'),
  linkedBanks: () => import('./linkedBanks.json'),
  martingaleForm: () => import('./martingaleForm.json'),
  martingaleLife: () => import('./martingaleLife.json'),
  martingaleRules: () => import('./martingaleRules.json'),
  deposit: () => import('./deposit.json'),
  funds: () => import('./funds.json'),
  futuresGrid: () => import('./futuresGrid.json'),
  futuresGridRecords: () => import('./futuresGridRecords.json'),
  olderGrids: () => import('./olderGrids.json'),
  futuresStops: () => import('./futuresStops.json'),
  futuresRecords: () => import('./futuresRecords.json'),
  hedgeGrid: () => import('./hedgeGrid.json'),
  home: () => import('./home.json'),
  identity: () => import('./identity.json'),
  identityPages: () => import('./identityPages.json'),
  manualTrade: () => import('./manualTrade.json'),
  markets: () => import('./markets.json'),
  orderForms: () => import('./orderForms.json'),
  paymentFailures: () => import('./paymentFailures.json'),
  usdFunding: () => import('./usdFunding.json'),
  usdHistory: () => import('./usdHistory.json'),
  usdWithdraw: () => import('./usdWithdraw.json'),
  questionnaire: () => import('./questionnaire.json'),
  recurringBuyDetail: () => import('./recurringBuyDetail.json'),
  recurringBuyForm: () => import('./recurringBuyForm.json'),
  recurringBuyLife: () => import('./recurringBuyLife.json'),
  recurringBuyRules: () => import('./recurringBuyRules.json'),
  rating: () => import('./rating.json'),
  rebalanceEdit: () => import('./rebalanceEdit.json'),
  rebalanceDetail: () => import('./rebalanceDetail.json'),
  rebalanceForm: () => import('./rebalanceForm.json'),
  rebalanceLife: () => import('./rebalanceLife.json'),
  rebalanceRules: () => import('./rebalanceRules.json'),
  regions: () => import('./regions.json'),
  inviter: () => import('./inviter.json'),
  referral: () => import('./referral.json'),
  search: () => import('./search.json'),
  security: () => import('./security.json'),
  settings: () => import('./settings.json'),
  sharing: () => import('./sharing.json'),
  signIn: () => import('./signIn.json'),
  strategies: () => import('./strategies.json'),
  tax: () => import('./tax.json'),
  tools: () => import('./tools.json'),
  uploads: () => import('./uploads.json'),
  transfers: () => import('./transfers.json'),
  transferErrors: () => import('./transferErrors.json'),
  trialFund: () => import('./trialFund.json'),
  twapForm: () => import('./twapForm.json'),
  twapLife: () => import('./twapLife.json'),
  twapRules: () => import('./twapRules.json'),
  verification: () => import('./verification.json'),
  wallet: () => import('./wallet.json'),
  walletErrors: () => import('./walletErrors.json'),
  vip: () => import('./vip.json'),
  withdraw: () => import('./withdraw.json'),
  wireDeposit: () => import('./wireDeposit.json'),
  webSignIn: () => import('./webSignIn.json'),
  webPage: () => import('./webPage.json'),
  staking: () => import('./staking.json'),
  support: () => import('./support.json'),
  trading: () => import('./trading.json'),
};

/** Texts of failures that any call to a service can answer, so every screen has them. */
export const failures = {
  // The tests take the names of these entries as areas that every screen has, so a file that moves
  // from `areas` to here no longer has to be named by any screen.
  account: () => import('./account.json'),
  tradeErrors: () => import('./tradeErrors.json'),
};

/**
 * Joins both maps, so that the name of any area, of a screen or of failures, leads to the type of
 * its loader.
 */
type Loaders = typeof areas & typeof failures;
/**
 * Goes from a loader to its texts: the function's result is a promise, the promise holds a module,
 * and the module's default export is the JSON object. `TextsOf<'tax'>` is thus the type of the
 * object in `tax.json`.
 */
type TextsOf<Area extends keyof Loaders> = Awaited<ReturnType<Loaders[Area]>>['default'];

/**
 * Leaves out the entries of `failures`: `'tax'` is a `TextArea`, `'account'` is not.
 */
export type TextArea = keyof typeof areas;
/**
 * The mapped type first lists the keys of each area apart, and the index behind it joins these
 * lists into one union. A plain `keyof` over the union of all the objects would keep only the keys
 * that they have in common.
 */
export type MessageKey = keyof typeof startTexts | { [Area in keyof Loaders]: keyof TextsOf<Area> }[keyof Loaders];
/**
 * Looser than `MessageKey`: any string passes as a key, so a set may lack texts, and a lookup can
 * then give undefined while the app runs.
 */
export type Messages = Record<string, string>;
