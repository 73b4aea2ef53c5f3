/*
 * Lets the user search currencies by code and choose the one in which values are shown. A choice
 * first changes the exchange rate behind a progress overlay. Success then writes the code to
 * storage, while failure goes back to the earlier currency and shows a toast. The marked row comes
 * from the exchange rate hook; only the search and the list are state of the page.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { from } from 'rxjs';
import { ExchangeRateStore, getSortedCurrencyList, useExchangeRate } from '@/core/exchangeRate/exchangeRateSlice';
import { useStr } from '@/core/i18n/useTranslators';
import { LocalStorageKey } from '@/core/storage/LocalStorageKey';
import { LocalStorageManager } from '@/core/storage/LocalStorageManager';
import { NavSearchBar } from '@/ui/headers/NavSearchBar';
import { ListNotice } from '@/ui/lists/ListNotice';
import { ProgressHud } from '@/ui/overlays/ProgressHud';
import { toast } from '@/ui/overlays/toast';
import { ChoiceRows } from '../parts/ChoiceRows';
import { SettingsPageContainer } from '../parts/SettingsPageContainer';

const styles = StyleSheet.create({ content: { paddingBottom: 100 }, none: { paddingTop: 100 } });

/** Page for the currency in which the app shows what things are worth. */
export default function CurrencySettingPage() {
  const $st = useStr();
  const { currency } = useExchangeRate();
  const [search, setSearch] = useState('');
  // The function is passed, not called, so React takes its result for the first render only. The
  // list therefore keeps its order while the page is open, even if the currency changes.
  const [all] = useState(getSortedCurrencyList);
  // Matches the start of a code: ' us' becomes 'US', which fits USD but not AUD. A search of
  // nothing but spaces fits every code.
  const found = all.filter((code) => code.startsWith(search.trim().toUpperCase()));
  const choose = (code: string) => {
    if (code === currency) return;
    // This closure keeps the currency from the render in which the user pressed, so the failure
    // branch can still go back to it.
    ProgressHud.during(from(ExchangeRateStore.changeExchangeRate(code))).subscribe((isShown) => {
      if (isShown) {
        // Stored only after success, so a currency that failed isn't remembered.
        void LocalStorageManager.set(LocalStorageKey.KEY_EXCHANGE_RATE, code);
        return;
      }
      // Without its exchange rate, the app can't show anything in this currency.
      void ExchangeRateStore.changeExchangeRate(currency);
      toast($st('setting_item_currency_failed', { currency: code }));
    });
  };
  // The container doesn't scroll here, because the list brings its own ScrollView and the notice
  // needs none.
  return (
    <SettingsPageContainer
      scroll={false}
      header={
        <NavSearchBar
          title={$st('setting_item_currency')}
          placeholder={$st('setting_item_currency_placeholder')}
          onTextChanged={setSearch}
        />
      }
    >
      {found.length > 0 ? (
        <ScrollView contentContainerStyle={styles.content}>
          <ChoiceRows items={found.map((code) => ({ key: code, title: code }))} chosen={currency} onChoose={choose} />
        </ScrollView>
      ) : (
        <ListNotice text={$st('setting_item_currency_search_no_result')} style={styles.none} />
      )}
    </SettingsPageContainer>
  );
}
