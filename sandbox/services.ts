import type { Service } from './service';
import { accountClosing } from './services/accountClosing';
import { accountCommands } from './services/accountCommands';
import { accountMove } from './services/accountMove';
import { accountNames } from './services/accountNames';
import { accountSocket } from './services/accountSocket';
import { addressBook } from './services/addressBook';
import { admissions } from './services/admissions';
import { appVersion } from './services/appVersion';
import { authenticatorReset } from './services/authenticatorReset';
import { balances } from './services/balances';
import { botAdvice } from './services/botAdvice';
import { botCalls } from './services/botCalls';
import { botFeed } from './services/botFeed';
import { bots } from './services/bots';
import { broker } from './services/broker';
import { campaigns } from './services/campaigns';
import { cards } from './services/cards';
import { coinCap } from './services/coinCap';
import { coinDeposits } from './services/coinDeposits';
import { comments } from './services/comments';
import { contracts } from './services/contracts';
import { copyBots } from './services/copyBots';
import { copyOrders } from './services/copyOrders';
import { devices } from './services/devices';
import { dollars } from './services/dollars';
import { drawnOrders } from './services/drawnOrders';
import { dual } from './services/dual';
import { dualPre } from './services/dualPre';
import { dualRecords } from './services/dualRecords';
import { experts } from './services/experts';
import { exports } from './services/exports';
import { favourites } from './services/favourites';
import { feedCommands } from './services/feedCommands';
import { files } from './services/files';
import { futures } from './services/futures';
import { futuresOrders } from './services/futuresOrders';
import { futuresPushes } from './services/futuresPushes';
import { futuresRecords } from './services/futuresRecords';
import { futuresStatistics } from './services/futuresStatistics';
import { futuresTriggers } from './services/futuresTriggers';
import { holdings } from './services/holdings';
import { identity } from './services/identity';
import { invitations } from './services/invitations';
import { leveragedTokens } from './services/leveragedTokens';
import { linkedBankPayments } from './services/linkedBankPayments';
import { linkedBanks } from './services/linkedBanks';
import { loans } from './services/loans';
import { manageApi } from './services/manageApi';
import { markets } from './services/markets';
import { martingaleAdvice } from './services/martingaleAdvice';
import { membership } from './services/membership';
import { messages } from './services/messages';
import { moderation } from './services/moderation';
import { oneStepOrders } from './services/oneStepOrders';
import { pictures } from './services/pictures';
import { places } from './services/places';
import { priceComparison } from './services/priceComparison';
import { profile } from './services/profile';
import { publicApi } from './services/publicApi';
import { publishedBots } from './services/publishedBots';
import { questionnaire } from './services/questionnaire';
import { quotationSocket } from './services/quotationSocket';
import { reminders } from './services/reminders';
import { rewards } from './services/rewards';
import { savedParams } from './services/savedParams';
import { sharedBots } from './services/sharedBots';
import { shortLinks } from './services/shortLinks';
import { signIn } from './services/signIn';
import { signUp } from './services/signUp';
import { smallBalances } from './services/smallBalances';
import { spotOrders } from './services/spotOrders';
import { staking } from './services/staking';
import { supportChat } from './services/supportChat';
import { taxes } from './services/taxes';
import { thirdAccounts } from './services/thirdAccounts';
import { tradingCommands } from './services/tradingCommands';
import { transactionKeys } from './services/transactionKeys';
import { transactions } from './services/transactions';
import { translation } from './services/translation';
import { trialFund } from './services/trialFund';
import { verification } from './services/verification';
import { wallet } from './services/wallet';
import { webSignIn } from './services/webSignIn';
import { withdrawLimits } from './services/withdrawLimits';
import { botKinds } from './trading/bots/kinds';

/** Every service of the exchange. Those that others build on stand first. */
export const services: readonly Service[] = [
  admissions,
  publicApi,
  manageApi,
  files,
  appVersion,
  signIn,
  signUp,
  webSignIn,
  thirdAccounts,
  verification,
  authenticatorReset,
  accountNames,
  accountClosing,
  accountMove,
  profile,
  identity,
  places,
  devices,
  questionnaire,
  supportChat,
  membership,
  invitations,
  favourites,
  reminders,
  messages,
  experts,
  markets,
  coinCap,
  quotationSocket,
  accountSocket,
  balances,
  holdings,
  taxes,
  exports,
  rewards,
  broker,
  campaigns,
  addressBook,
  transactionKeys,
  transactions,
  withdrawLimits,
  wallet,
  dollars,
  linkedBanks,
  leveragedTokens,
  linkedBankPayments,
  cards,
  coinDeposits,
  staking,
  dual,
  dualRecords,
  dualPre,
  trialFund,
  spotOrders,
  oneStepOrders,
  smallBalances,
  priceComparison,
  bots,
  botCalls,
  ...botKinds.flatMap((kind) => kind.services),
  botAdvice,
  martingaleAdvice,
  savedParams,
  sharedBots,
  shortLinks,
  copyBots,
  copyOrders,
  contracts,
  futures,
  futuresOrders,
  futuresTriggers,
  futuresPushes,
  futuresRecords,
  drawnOrders,
  futuresStatistics,
  loans,
  tradingCommands,
  accountCommands,
  publishedBots,
  pictures,
  botFeed,
  comments,
  translation,
  moderation,
  feedCommands,
];
