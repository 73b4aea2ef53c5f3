/*
 * Shows the saved addresses on two tabs, all of them and the whitelisted ones, with a button for a
 * new address below. Both tabs draw on one loaded list; the second is filtered from it, so a
 * change to the list reaches both. A press on a card opens the settings of that address. The
 * button passes the authenticator gate and then opens the form with the coin and chain this page
 * was given.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAccountInfo } from '@/core/account/useAccount';
import { useStr } from '@/core/i18n/useTranslators';
import { useRouteParams } from '@/core/navigation/hooks';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import type { LiveData } from '@/core/useLive';
import { useAddressBookListData } from '@/core/wallet/savedAddresses';
import { VerifiedOnly } from '@/features/identity';
import { WhiteListStatus } from '@/lib/account/wireWhiteList';
import type { SavedAddress } from '@/lib/balances/AssetAPILib';
import { PButton } from '@/ui/buttons/PButton';
import { TitledPage } from '@/ui/layout/TitledPage';
import { RefreshFlatList } from '@/ui/lists/RefreshFlatList';
import { useLiveList } from '@/ui/lists/useLiveList';
import { IndicatorViewPager } from '@/ui/tabs/IndicatorViewPager';
import { PageTitles } from '@/ui/tabs/PageTitles';
import { SavedAddressCard } from '../parts/SavedAddressCard';
import { WhitelistSwitch } from '../parts/WhitelistSwitch';
import { addressIds } from '../testIds';
import { useAddressSettings } from '../useAddressSettings';
import { useAuthenticatorGate } from '../useAuthenticatorGate';

/**
 * Positions of the tabs in the pager. They have to follow the order of both the titles and the
 * pager's children.
 */
const ALL = 0;
const WHITELIST = 1;

const styles = StyleSheet.create({
  page: { flex: 1 },
  list: { gap: 12, padding: 16 },
  footer: { paddingHorizontal: 24, paddingTop: 12 },
});

const keyOf = ({ address_id }: SavedAddress) => address_id;

/**
 * Used by both tabs, which differ in their addresses and in the text for an empty list. The coin
 * is shown because the book mixes addresses of several coins.
 */
function AddressList({ addresses, empty }: { addresses: LiveData<SavedAddress[]>; empty: string }) {
  const openSettings = useAddressSettings();
  return (
    <RefreshFlatList
      {...useLiveList(addresses)}
      keyExtractor={keyOf}
      contentContainerStyle={styles.list}
      footerEmptyDataText={empty}
      renderItem={({ item }) => <SavedAddressCard showsCoin item={item} onPress={openSettings} />}
    />
  );
}

function Book() {
  const $st = useStr();
  const { coin, chain } = useRouteParams<'AddressBook'>();
  const { bottom } = useSafeAreaInsets();
  const { whitelistStatus } = useAccountInfo();
  const addresses = useAddressBookListData();
  const whenProtected = useAuthenticatorGate();
  // Stays undefined until a page is selected, so that the account's whitelist status can decide
  // which tab opens.
  const [chosen, setChosen] = useState<number>();
  // This must be ?? and not ||, because ALL is 0. With ||, a user whose whitelist is on could not
  // stay on the first tab: 0 would fall through to WHITELIST again.
  const page = chosen ?? (whitelistStatus === WhiteListStatus.on ? WHITELIST : ALL);
  // Copies the loading state along with the filtered data. While nothing has loaded, data stays
  // undefined instead of becoming an empty list, so the two cases remain distinguishable.
  const whitelist = { ...addresses, data: addresses.data?.filter((address) => address.whitelist) };
  // An address added from the whitelist tab is meant to join the whitelist, so the form is told
  // which tab was open.
  const add = () =>
    whenProtected('add_address_factor_desc', () =>
      navigate(MainRouterName.AddressAdd, { coin, chain, isWhite: page === WHITELIST }),
    );
  // The footer stands outside the pager and serves both tabs. Its bottom padding adds 12 to the
  // safe area: an inset of 34 gives 46.
  return (
    <>
      <IndicatorViewPager
        page={page}
        onPageSelected={({ position }) => setChosen(position)}
        indicator={<PageTitles titles={[$st('all_address_list_title'), $st('white_address_list_title')]} />}
      >
        <AddressList key="all" addresses={addresses} empty={$st('address_book_empty')} />
        <View key="white" style={styles.page}>
          <WhitelistSwitch />
          <AddressList addresses={whitelist} empty={$st('whitelist_empty')} />
        </View>
      </IndicatorViewPager>
      <View style={[styles.footer, { paddingBottom: bottom + 12 }]}>
        <PButton block type="primary" text={$st('add_new_address')} testID={addressIds.add} onPress={add} />
      </View>
    </>
  );
}

/** Page with the addresses to which the user sends coins. */
export default function AddressBookPage() {
  // Book is a separate component, so its hooks, the one for the address list among them, run only
  // once VerifiedOnly renders it.
  const $st = useStr();
  return (
    <TitledPage title={$st('address_book_title')}>
      <VerifiedOnly from="deposit">
        <Book />
      </VerifiedOnly>
    </TitledPage>
  );
}
