/*
 * Joins the screen maps of the features into one lookup from route name to component, with a
 * second, smaller lookup for the tabs. The maps are spread into one object, so if two of them held
 * the same route, the one spread later would win without an error; the order matters only in that
 * case. The screen for creating a bot is added here by hand, after the bots' own map, because it
 * comes from the app's catalogue folder and not from a feature. Both lookups are partial, so the
 * compiler does not report a route that has no entry.
 */
import type { ComponentType } from 'react';
import { MainRouterName, MainTabRouterName, type StackRoute } from '@/core/navigation/routes';
import { screens as accountMove } from '@/features/account-move/lazyScreens';
import { screens as addressBook } from '@/features/address-book/lazyScreens';
import { screens as arbitrage } from '@/features/arbitrage/lazyScreens';
import { screens as assets } from '@/features/assets/lazyScreens';
import { screens as bankPayments } from '@/features/bank-payments/lazyScreens';
import { BotTab, screens as bots } from '@/features/bots/lazyScreens';
import { BuySellTab, screens as buySell } from '@/features/buy-sell/lazyScreens';
import { screens as cards } from '@/features/cards/lazyScreens';
import { screens as charts } from '@/features/charts/lazyScreens';
import { screens as copyBots } from '@/features/copy-bots/lazyScreens';
import { screens as dual } from '@/features/dual/lazyScreens';
import { screens as experts } from '@/features/experts/lazyScreens';
import { screens as feed } from '@/features/feed/lazyScreens';
import { screens as fund } from '@/features/fund/lazyScreens';
import { screens as fundingAccounts } from '@/features/funding-accounts/lazyScreens';
import { screens as grid } from '@/features/grid/lazyScreens';
import { HomeTab, screens as home } from '@/features/home/lazyScreens';
import { screens as identity } from '@/features/identity/lazyScreens';
import { screens as leveragedTokens } from '@/features/leveraged-tokens/lazyScreens';
import { screens as linkedBanks } from '@/features/linked-banks/lazyScreens';
import { MarketTab, screens as markets } from '@/features/markets/lazyScreens';
import { screens as martingale } from '@/features/martingale/lazyScreens';
import { screens as rebalance } from '@/features/rebalance/lazyScreens';
import { screens as recurringBuy } from '@/features/recurring-buy/lazyScreens';
import { screens as referral } from '@/features/referral/lazyScreens';
import { screens as security } from '@/features/security/lazyScreens';
import { screens as settings } from '@/features/settings/lazyScreens';
import { screens as sharing } from '@/features/sharing/lazyScreens';
import { screens as signIn } from '@/features/sign-in/lazyScreens';
import { screens as staking } from '@/features/staking/lazyScreens';
import { screens as support } from '@/features/support/lazyScreens';
import { screens as tax } from '@/features/tax/lazyScreens';
import { screens as tools } from '@/features/tools/lazyScreens';
import { screens as transfers } from '@/features/transfers/lazyScreens';
import { screens as usdFunding } from '@/features/usd-funding/lazyScreens';
import { screens as usdWithdraw } from '@/features/usd-withdraw/lazyScreens';
import { screens as verification } from '@/features/verification/lazyScreens';
import { screens as vip } from '@/features/vip/lazyScreens';
import { AccountTab } from '@/features/wallet/lazyScreens';
import { screens as webPage } from '@/features/web-page/lazyScreens';
import { lazyScreenWith } from '@/ui/lazyScreen';

/** Screens that the features provide. Every other route shows "Coming soon". */
export const screens: Partial<Record<StackRoute, ComponentType>> = {
  ...accountMove,
  ...addressBook,
  ...arbitrage,
  ...assets,
  ...bots,
  [MainRouterName.CreateBot]: lazyScreenWith(
    'bots',
    'botCreate',
    'trading',
    'identity',
  )(() => import('../catalogue/CreateBotScreen')),
  ...bankPayments,
  ...buySell,
  ...cards,
  ...charts,
  ...copyBots,
  ...dual,
  ...experts,
  ...feed,
  ...fund,
  ...fundingAccounts,
  ...grid,
  ...home,
  ...identity,
  ...leveragedTokens,
  ...linkedBanks,
  ...markets,
  ...martingale,
  ...rebalance,
  ...recurringBuy,
  ...referral,
  ...security,
  ...settings,
  ...sharing,
  ...signIn,
  ...staking,
  ...support,
  ...tax,
  ...tools,
  ...transfers,
  ...usdFunding,
  ...usdWithdraw,
  ...verification,
  ...vip,
  ...webPage,
};

// The condition is literal, so that the production build leaves the developer pages out.
if (process.env.EXPO_PUBLIC_USE_BETA === '1') {
  // Added while this module is evaluated, so importers already find the entry when they first read
  // the map. Only the exact string '1' switches it on; 'true' or an unset variable does not. The
  // import call stands inside the branch, so a build that drops the branch drops the pages' code
  // with it.
  screens.DeveloperPages = lazyScreenWith('tools')(() => import('@/features/gallery/screens/DeveloperPages'));
}

/**
 * Tabs have their own lookup because their keys are tab names, not stack routes, and their
 * components are exported by name beside a feature's screens map. A new tab name needs a line
 * here; since the record is partial, forgetting it is no type error and a lookup gives undefined.
 */
export const tabScreens: Partial<Record<MainTabRouterName, ComponentType>> = {
  [MainTabRouterName.ZORVIK]: HomeTab,
  [MainTabRouterName.MARKET]: MarketTab,
  [MainTabRouterName.TRADE]: BotTab,
  [MainTabRouterName.BUY_SELL]: BuySellTab,
  [MainTabRouterName.ACCOUNT]: AccountTab,
};
