/*
 * Offers the tabs of the app as choices. The rows come from a constant table, in its order, and
 * defaultTab both supplies the marked tab and receives the pressed one.
 */
import { useStr } from '@/core/i18n/useTranslators';
import { MainTabRouterName } from '@/core/navigation/routes';
import { defaultTab } from '@/core/settings/choices';
import { ChoiceRows } from '../parts/ChoiceRows';
import { SettingsPage } from '../parts/SettingsPage';

/**
 * Thanks to as const, each pair stays a tuple of literals. Without it, the tab and the title key
 * would merge into one type, and the map below couldn't tell them apart.
 */
const TABS = [
  [MainTabRouterName.ZORVIK, 'tabBar_zorvik'],
  [MainTabRouterName.MARKET, 'tabBar_market'],
  [MainTabRouterName.TRADE, 'tabBar_bot'],
  [MainTabRouterName.BUY_SELL, 'tabBar_buy_sell'],
  [MainTabRouterName.ACCOUNT, 'tabBar_account'],
] as const;

/** Page for the tab that the app shows first, from its next start on. */
export default function DefaultPageSetting() {
  const $st = useStr();
  const items = TABS.map(([key, title]) => ({ key, title: $st(title) }));
  return (
    <SettingsPage title={$st('setting_default_tab')}>
      <ChoiceRows<MainTabRouterName> items={items} chosen={defaultTab.useChoice()} onChoose={defaultTab.choose} />
    </SettingsPage>
  );
}
