import { useCallback } from 'react';
import type { SavedAddress } from '@/lib/balances/AssetAPILib';
import type { DWCoinInfo } from '@/lib/trade/api/walletCalls';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AddressChooserSheet } from './parts/AddressChooserSheet';

/** Lets the user choose one of the addresses that they have saved for a coin, on any of its chains. */
export function useChooseAddress(): (coin: DWCoinInfo, onChoose: (address: SavedAddress) => void) => void {
  const sheet = useAppSheet();
  return useCallback(
    (coin, onChoose) => {
      const choose = (address: SavedAddress) => {
        sheet.dismissAll();
        onChoose(address);
      };
      sheet.present(StackBottomSheetType.custom, <AddressChooserSheet coin={coin} onPress={choose} />, ['80%']);
    },
    [sheet],
  );
}
