/*
 * Maps route names to screens that load on demand. Each module is imported inside a function, so
 * its code doesn't run on account of this map until that function is called. The import paths have
 * to stay literal, since Metro resolves them while bundling.
 */
import { MainRouterName } from '@/core/navigation/routes';
import { lazyScreenWith } from '@/ui/lazyScreen';

const lazyScreen = lazyScreenWith('settings', 'verification');
/**
 * For screens that need `settings` and nothing else; the others name what they need besides.
 */
const lazySetting = lazyScreenWith('settings');

/**
 * Keys must match the names given to `navigate`, such as `VersionInfo` on the page with the device
 * facts.
 */
export const screens = {
  [MainRouterName.LoggedInSettingPage]: lazyScreen(() => import('./screens/LoggedInSettingPage')),
  customSetting: lazyScreenWith('settings', 'signIn')(() => import('./screens/SettingPage')),
  [MainRouterName.MarketPriceSetting]: lazySetting(() => import('./screens/MarketPriceSetting')),
  [MainRouterName.DefaultPageSetting]: lazySetting(() => import('./screens/DefaultPageSetting')),
  [MainRouterName.DarkModePage]: lazySetting(() => import('./screens/DarkModePage')),
  [MainRouterName.ReminderSettingPage]: lazySetting(() => import('./screens/ReminderSettingPage')),
  AccountSelectPage: lazySetting(() => import('./screens/AccountSelectPage')),
  CurrencySetting: lazySetting(() => import('./screens/CurrencySettingPage')),
  LanguageSetting: lazySetting(() => import('./screens/LanguageSetting')),
  [MainRouterName.AppAbout]: lazySetting(() => import('./about/AboutPage')),
  [MainRouterName.DevPage]: lazySetting(() => import('./about/DevPage')),
  VersionInfo: lazySetting(() => import('./about/VersionInfoPanel')),
  [MainRouterName.MyProfile]: lazyScreenWith(
    'settings',
    'verification',
    'inviter',
    'vip',
  )(() => import('./screens/MyProfilePage')),
};
