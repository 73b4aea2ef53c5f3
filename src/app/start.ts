/*
 * Puts the app together in one synchronous run: core modules receive the functions, bot kinds and
 * components that features provide, then the store is made and its slices are filled, and the root
 * component is registered last. Core code thus reaches features through what is handed over here
 * and need not import them. Whatever the first frame relies on must be set before the
 * registration.
 */
import { registerRootComponent } from 'expo';
import { LogBox } from 'react-native';
import { AccountManager } from '@/core/account/AccountManager';
import { followAccount } from '@/core/account/accountFollowers';
import { installAccount } from '@/core/account/installAccount';
import { HostConfigInitManager } from '@/core/host/HostConfigInitManager';
import { startLogSwitch } from '@/core/log/logSwitch';
import { setPuzzle, setToast } from '@/core/notices';
import { PageFocusManager } from '@/core/PageFocusManager';
import { initSentry, nameUserInReports } from '@/core/reports/crashReports';
import { ReportManager } from '@/core/reports/ReportManager';
import { USE_BETA } from '@/core/settings';
import { installTradeDependency, setRatingQuestion } from '@/core/tradeDependency';
import { arbitrageKind } from '@/features/arbitrage/kind';
import { FundingRank } from '@/features/arbitrage/lazyScreens';
import { registerBotKind } from '@/features/bots/kinds';
import { conditionalKind } from '@/features/conditional-orders/kind';
import { setFeedParts } from '@/features/copy-bots/feedParts';
import { botParts } from '@/features/feed/lazyScreens';
import { gridKind } from '@/features/grid/kind';
import { setFundingRank } from '@/features/markets/rank/fundingRank';
import { martingaleKind } from '@/features/martingale/kind';
import { askForRating } from '@/features/rating';
import { rebalanceKind } from '@/features/rebalance/kind';
import { recurringBuyKind } from '@/features/recurring-buy/kind';
import { twapKind } from '@/features/twap/kind';
import { installFonts } from '@/platform/fonts';
import { keepPresses } from '@/platform/press';
import { installSharedScripts } from '@/platform/sharedScripts';
import { keepPagesStill } from '@/platform/stillPages';
import { toast } from '@/ui/overlays/toast';
import { AppRoot } from './AppRoot';
import { askToSignInAgain } from './askToSignInAgain';
import { initSlices } from './initSlices';
import { readInitialRoute } from './navigation/initialRoute';
import { pagesOfOthers } from './navigation/pagesOfOthers';
import { getStore } from './store';

function silenceConsole(): void {
  // LogBox and the console are silenced separately, since each shows messages of its own. Errors
  // are included, so without USE_BETA a console.error call leaves no output.
  LogBox.ignoreAllLogs();
  const silent = () => {};
  Object.assign(console, { log: silent, warn: silent, error: silent, info: silent });
}

/** Starts the app, step by step. A step's work may go on while the next begins. */
export function start(): void {
  initSentry();
  if (!USE_BETA) silenceConsole();
  // Pages are opened with callbacks as parameters. The warning is meant for apps that store their navigation state.
  LogBox.ignoreLogs(['Non-serializable values']);
  // The argument is evaluated first, so the shared scripts are installed before the fonts that use
  // the result.
  installFonts(installSharedScripts());
  keepPagesStill();
  keepPresses();
  startLogSwitch();
  void ReportManager.init();
  installTradeDependency();
  setRatingQuestion(askForRating);
  installAccount();
  // A bot kind that is not registered here stays unknown to the bots feature, even if its screens
  // are in the route lookup.
  registerBotKind(gridKind);
  registerBotKind(martingaleKind);
  registerBotKind(rebalanceKind);
  registerBotKind(recurringBuyKind);
  registerBotKind(arbitrageKind);
  registerBotKind(twapKind);
  registerBotKind(conditionalKind);
  setFundingRank(FundingRank);
  setFeedParts(botParts);
  setToast(toast);
  // Loaded at the first request for a puzzle. A static import would pull a feature's parts folder
  // into the start script, which startScript.test.ts forbids.
  setPuzzle(async (request) => (await import('@/features/verification/parts/askPuzzle')).askPuzzle(request));
  AccountManager.shared.setSignExpiredPrompt(askToSignInAgain);
  followAccount(pagesOfOthers, nameUserInReports);
  initSlices(getStore());
  // The host configuration starts only after the stored tab has been read. The steps below do not
  // wait for either.
  void readInitialRoute().then(() => HostConfigInitManager.share.start());
  PageFocusManager.instance.init();
  registerRootComponent(AppRoot);
}
