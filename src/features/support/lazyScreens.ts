/*
 * Maps the routes of support, fees and contact pages to screens whose modules are imported on
 * demand.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

/**
 * Shared by the screens that need nothing but 'support'. Those that name a second part call
 * `lazyScreenWith` themselves.
 */
const lazyScreen = lazyScreenWith('support');

/**
 * Each import stands in a function, so listing a screen here doesn't load its module. The keys
 * must equal the names used for navigation.
 */
export const screens = {
  [MainRouterName.CustomSupport]: lazyScreenWith('support', 'settings')(() => import('./screens/CustomSupportPage')),
  [MainRouterName.SupportPage]: lazyScreen(() => import('./screens/OnlineSupportPage')),
  [MainRouterName.Contact]: lazyScreen(() => import('./screens/ContactPage')),
  [MainRouterName.CommunityGroup]: lazyScreen(() => import('./screens/JoinCommunitiesPage')),
  [MainRouterName.FAQPage]: lazyScreen(() => import('./screens/FAQPageV2')),
  [MainRouterName.FAQDetailsPage]: lazyScreen(() => import('./screens/FAQSubQuestionPage')),
  WeChatFansPage: lazyScreenWith('support', 'sharing')(() => import('./screens/WeChatFansPage')),
  FeeInfoPage: lazyScreen(() => import('./fees/FeeInfoPage')),
  FutureInfoPage: lazyScreen(() => import('./fees/FutureInfoPage')),
  [MainRouterName.TradingFeePage]: lazyScreen(() => import('./fees/TradingFeePage')),
  [MainRouterName.WithdrawFeePage]: lazyScreenWith('support', 'transfers')(() => import('./fees/WithdrawFeePage')),
};
