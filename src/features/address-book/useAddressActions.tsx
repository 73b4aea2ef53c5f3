/*
 * Opens a sheet for a destination the user has sent to before, with the choice to withdraw to it
 * again or to save it. The hook looks the destination up in the address book at the moment of
 * opening, and both actions depend on the result. The sheet itself only draws two rows and calls
 * the functions it was given.
 */
import { StyleSheet, View } from 'react-native';
import { AppConstants } from '@/core/constants/AppConstants';
import { useStr } from '@/core/i18n/useTranslators';
import { navigate } from '@/core/navigation/navigate';
import { MainRouterName } from '@/core/navigation/routes';
import { type Destination, findSavedAddress, useAddressBookListData } from '@/core/wallet/savedAddresses';
import { toast } from '@/ui/overlays/toast';
import { SettingItemRow } from '@/ui/rows/SettingItemRow';
import { SheetTitle } from '@/ui/sheets/SheetTitle';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { addressIds } from './testIds';
import { useWithdrawTo } from './useWithdrawTo';

const styles = StyleSheet.create({ body: { paddingBottom: AppConstants.bottomOffset } });

/**
 * The rows know nothing of the destination; the hook below binds it into these two functions.
 */
interface Props {
  onWithdraw: () => void;
  onAddAddress: () => void;
}

function AddressBookSheet({ onWithdraw, onAddAddress }: Props) {
  const $st = useStr();
  return (
    <View style={styles.body}>
      <SheetTitle title={$st('future_operation_more_action')} />
      <SettingItemRow
        icon="upload"
        text={$st('withdraw_with_address')}
        testID={addressIds.action('withdraw')}
        onPress={onWithdraw}
      />
      <SettingItemRow
        icon="book"
        text={$st('add_withdraw_address')}
        testID={addressIds.action('save')}
        onPress={onAddAddress}
      />
    </View>
  );
}

/** Offers what the user can do with the address of an earlier withdrawal: send to it again, or save it. */
export function useAddressActions(): (to: Destination) => void {
  const sheet = useAppSheet();
  const $st = useStr();
  const { data: addresses } = useAddressBookListData();
  const withdrawTo = useWithdrawTo();
  return (to) => {
    // Undefined both for an address that isn't saved and for a book that hasn't loaded. The
    // withdrawal tells the two apart by looking at addresses as well.
    const saved = findSavedAddress(addresses ?? [], to);
    // Until the address book has loaded, the exchange decides whether the address is whitelisted.
    const withdraw = () => withdrawTo(to, !addresses || saved?.whitelist === true);
    // For an address already in the book, a toast says so and the sheet stays open, so the user
    // can still withdraw. Otherwise the sheet closes before the form opens, so as not to lie over
    // it.
    const add = () => {
      if (saved) {
        toast($st('mul_add_address_error'));
        return;
      }
      sheet.dismissAll();
      // The route calls these two values coinAddress and addressMemo, hence the renaming.
      const { coin, chain, address: coinAddress, memo: addressMemo } = to;
      navigate(MainRouterName.AddressAdd, { coin, chain, coinAddress, addressMemo });
    };
    // The two functions keep the result of the lookup above for as long as this sheet is open.
    sheet.present(StackBottomSheetType.custom, <AddressBookSheet onWithdraw={withdraw} onAddAddress={add} />, [410]);
  };
}
