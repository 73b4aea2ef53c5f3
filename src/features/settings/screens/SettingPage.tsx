/*
 * Gathers the app's preferences in rows. Some open a page of choices, others are switches that
 * hand their new value straight to the theme or to the haptic choice. The page keeps no state: the
 * switches show what the theme and hapticFeedback report, and so follow each change made there.
 * Two rows change their form with what is supported, those for night mode and for haptic feedback.
 */
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { hapticFeedback } from '@/core/settings/choices';
import { setTheme, setTickerReversed } from '@/core/theme/themeSlice';
import { useTheme } from '@/core/theme/useTheme';
import { ThemeName } from '@/core/theme/ZorvikTheme';
import { canGiveHapticFeedback } from '@/platform/haptics';
import { MenuRow } from '@/ui/rows/MenuRow';
import { RemindersRow } from '../parts/RemindersRow';
import { SettingsPage } from '../parts/SettingsPage';
import { SwitchRow } from '../parts/SwitchRow';
import { settingsIds } from '../testIds';

/**
 * Row for the dark theme. With support for the system's theme there are three options, light, dark
 * and the same as the system, so the row opens a page. Without it there are two, and a switch is
 * enough.
 */
function NightModeRow() {
  const $st = useStr();
  const { isDark } = useTheme();
  const title = $st('setting_item_night_mode');
  // Comes after the hooks, which React needs to run in the same order on each render.
  if (!AppConstants.supportSystemTheme) {
    // The switch reports a boolean, whereas setTheme takes a name: true becomes ThemeName.dark,
    // and false becomes ThemeName.light.
    return (
      <SwitchRow
        icon="moon"
        title={title}
        value={isDark}
        testID={settingsIds.theme}
        onChange={(dark) => setTheme(dark ? ThemeName.dark : ThemeName.light)}
      />
    );
  }
  return (
    <MenuRow
      icon="moon"
      title={title}
      testID={settingsIds.theme}
      onPress={() => navigate(MainRouterName.DarkModePage)}
    />
  );
}

/** Page for how the app looks and behaves on this device. Each change takes effect at once. */
export default function SettingPage() {
  const $st = useStr();
  const { reversed } = useTheme();
  // Read even where there is no haptic feedback and the value goes unused, because a hook mustn't
  // depend on a condition.
  const isHapticOn = hapticFeedback.useChoice();
  // Both forms of the haptic row share their icon, title and testID. Without support, a text takes
  // the place of the switch, and the row gets no onPress.
  return (
    <SettingsPage title={$st('setting_settings')}>
      <MenuRow
        icon="dollar"
        title={$st('market_price_setting')}
        testID={settingsIds.marketPrice}
        onPress={() => navigate(MainRouterName.MarketPriceSetting)}
      />
      <MenuRow
        icon="home"
        title={$st('setting_default_tab')}
        testID={settingsIds.defaultTab}
        onPress={() => navigate(MainRouterName.DefaultPageSetting)}
      />
      <SwitchRow
        icon="candles"
        title={$st('setting_item_color_reverse')}
        value={reversed}
        testID={settingsIds.reversed}
        onChange={setTickerReversed}
      />
      {canGiveHapticFeedback ? (
        <SwitchRow
          icon="phone"
          title={$st('setting_item_haptic_feedback')}
          value={isHapticOn}
          testID={settingsIds.haptic}
          onChange={hapticFeedback.choose}
        />
      ) : (
        <MenuRow
          icon="phone"
          title={$st('setting_item_haptic_feedback')}
          rightText={$st('setting_only_phones')}
          testID={settingsIds.haptic}
        />
      )}
      <NightModeRow />
      <RemindersRow />
    </SettingsPage>
  );
}
