import { useCallback } from 'react';
import type { SavedAddress } from '@/lib/balances/AssetAPILib';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AddressSettingsSheet } from './parts/AddressSettingsSheet';

/** Offers what can be done with a saved address. */
export function useAddressSettings(): (address: SavedAddress) => void {
  const sheet = useAppSheet();
  return useCallback(
    (address) => sheet.present(StackBottomSheetType.custom, <AddressSettingsSheet address={address} />, [410]),
    [sheet],
  );
}
