import { useEffect, useRef } from 'react';
import { useCheckAppUpdate } from '@/features/app-version';
import { forgetStartAddress, onAddress } from '@/platform/startAddress';
import { readCopiedCode } from './firstOpen';
import { handleZorvikLink, openDeveloperPages } from './handleZorvikLink';

/** Follows the address that started the app, and each one that is opened while it runs. */
export function useZorvikLink(startAddress: string | undefined): void {
  const offerUpdate = useRef(useCheckAppUpdate());
  useEffect(() => {
    const follow = (address: string) => void handleZorvikLink(address, offerUpdate.current);
    void readCopiedCode(startAddress);
    if (startAddress && !openDeveloperPages(startAddress)) {
      forgetStartAddress();
      follow(startAddress);
    }
    return onAddress(follow);
  }, [startAddress]);
}
