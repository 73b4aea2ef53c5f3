import { useCallback } from 'react';
import type { SavedAddress } from '@/lib/balances/AssetAPILib';
import { StackBottomSheetType, useAppSheet } from '@/ui/sheets/StackBottomSheet';
import { AddressSettingsSheet } from './parts/AddressSettingsSheet';

/** Opens the sheet with what the user can do with a saved address. */
export function useAddressSettings(): (address: SavedAddress) => void {
  const sheet = useAppSheet();
  return useCallback(
    (address) => sheet.present(StackBottomSheetType.custom, <AddressSettingsSheet address={address} />, [410]),
    [sheet],
  );
}
