/*
 * Lets the user enter an address, its network, a name and whether it joins the whitelist. The page
 * loads the coins and renders the form only with a finished list. All values, errors and actions
 * come from useNewAddress; the components here display them and pass input back. Press on save
 * goes to its submit function, whatever the fields hold, and messages return through form.wrong.
 */
import { StyleSheet, View } from 'react-native';
import { useStr } from '@/core/i18n/useTranslators';
import { getMemoOrTag } from '@/core/wallet/chains';
import { useDWCoins } from '@/core/wallet/dwCoins';
import { plainKeys } from '@/lib/common/plainKeys';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { PButton } from '@/ui/buttons/PButton';
import { AddressField } from '@/ui/coins/AddressField';
import { ChainButtons } from '@/ui/coins/ChainButtons';
import { CoinNotOffered, CoinRow } from '@/ui/coins/CoinRow';
import { NavigationHeader } from '@/ui/headers/NavigationHeader';
import { FormField } from '@/ui/inputs/FormField';
import { FormPage } from '@/ui/layout/FormPage';
import { Loaded } from '@/ui/loading/Loaded';
import { SettingItemRow } from '@/ui/rows/SettingItemRow';
import { addressIds } from '../testIds';
import { useNewAddress } from '../useNewAddress';

const styles = StyleSheet.create({
  form: { gap: 20 },
  fields: { gap: 16 },
  switch: { paddingHorizontal: 0, paddingVertical: 8 },
});

/**
 * A component of its own, so that useNewAddress first runs when the coins are there and never has
 * to deal with a missing list.
 */
function NewAddressForm({ coins }: { coins: readonly DWCoinInfo[] }) {
  const $st = useStr();
  const form = useNewAddress(coins);
  const { coin, to } = form;
  // Without a coin there is no network or memo rule to build the form from, so the user first has
  // to choose one. The name of the wanted coin is shown, and the choice goes through the same
  // chooseCoin as in the full form.
  if (!coin) return <CoinNotOffered name={form.wanted} coins={coins} onChoose={form.chooseCoin} />;
  // The memo field exists only for coins that take one, and its label depends on the coin. Address
  // and name report when the user leaves them, through form.leave, and show an error; the memo
  // does neither. The save button isn't disabled for wrong input, so a press can bring up the
  // messages.
  return (
    <View style={styles.form}>
      <CoinRow coin={coin} coins={coins} onChoose={form.chooseCoin} />
      <ChainButtons coin={coin} isOpen={form.isChainOpen} coins={coins} onChoose={form.chooseChain} />
      <View style={styles.fields}>
        <AddressField
          value={to.address}
          error={form.wrong.address}
          onChange={form.typeAddress}
          onBlur={() => form.leave('address')}
        />
        {coin.withdraw_memo && (
          <FormField
            label={getMemoOrTag(coin.coinName)}
            value={to.memo}
            clean={plainKeys}
            onTextChanged={to.typeMemo}
            inputProps={{ testID: addressIds.memo, autoCapitalize: 'none', autoCorrect: false }}
          />
        )}
        <FormField
          label={$st('address_tag_input_placeholder')}
          value={form.name}
          error={form.wrong.name}
          onTextChanged={form.typeName}
          inputProps={{ testID: addressIds.name, onBlur: () => form.leave('name') }}
        />
      </View>
      <SettingItemRow
        useSwitch
        text={$st('join_to_whitelist')}
        switchValue={form.joinsWhitelist}
        testID={addressIds.joins}
        style={styles.switch}
        onPress={form.setJoins}
      />
      <PButton
        block
        type="primary"
        text={$st('address_save')}
        loading={form.isBusy}
        testID={addressIds.save}
        onPress={form.submit}
      />
    </View>
  );
}

/** Page on which the user saves an address to which coins can be sent. */
export default function AddressAddPage() {
  const $st = useStr();
  // The list goes through Loaded, which calls its child with the coins.
  const coins = useDWCoins();
  return (
    <FormPage header={<NavigationHeader title={$st('address_add_title')} />}>
      <Loaded of={coins}>{(list) => <NewAddressForm coins={list} />}</Loaded>
    </FormPage>
  );
}
