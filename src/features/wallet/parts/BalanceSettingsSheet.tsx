/*
 * Offers the swap of small assets and two switches for the list of coins. The switches keep no
 * state here: a press writes to the shared balance settings, and the hook brings the new value
 * back to the switch and to the list behind the sheet.
 */
import { StyleSheet, View } from 'react-native';
import { type BalanceSettings, chooseBalanceSettings, useBalanceSettings } from '@/core/balances/balanceSettings';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { SettingItemRow } from '@/ui/rows/SettingItemRow';
import { walletIds } from '../testIds';

const styles = StyleSheet.create({ row: { paddingHorizontal: 0 } });

/** Sheet with settings for the list of coins. Each change shows at once. */
export function BalanceSettingsSheet({ onClose }: { onClose: () => void }) {
  const $st = useStr();
  const settings = useBalanceSettings();
  // Without loaded settings there would be nothing to merge a change into, and the other setting
  // would be lost on saving.
  if (!settings) return null;
  // The whole object is saved, with the changed field laid over the rest. Mind that
  // showSmallBalance set to true hides small coins: the list passes it to walletRows as
  // hidesSmall.
  const change = (changed: Partial<BalanceSettings>) => chooseBalanceSettings({ ...settings, ...changed });
  return (
    <View>
      <SettingItemRow
        icon="swap"
        text={$st('spot_balance_small_asset_transfer')}
        style={styles.row}
        onPress={() => {
          // Closes the sheet first, so that it doesn't stay open over the next page.
          onClose();
          navigate(MainRouterName.AssetSwap);
        }}
      />
      <SettingItemRow
        useSwitch
        text={$st('hide_small_balance')}
        desc={$st('hide_small_balance_tip')}
        testID={walletIds.hideSmall}
        switchValue={settings.showSmallBalance}
        style={styles.row}
        onPress={(showSmallBalance) => change({ showSmallBalance })}
      />
      <SettingItemRow
        useSwitch
        text={$st('reverse_tradable_balance_or_frozen_balance')}
        desc={$st('reverse_tradable_balance_tip')}
        testID={walletIds.showTradable}
        switchValue={settings.showTradeAbleBalance}
        style={styles.row}
        onPress={(showTradeAbleBalance) => change({ showTradeAbleBalance })}
      />
    </View>
  );
}
