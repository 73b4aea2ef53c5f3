import * as Device from 'expo-device';

export interface FingerPrint {
  /** The fraud vendor's id of the device, and its encrypted facts. Both are empty where the vendor's kit is missing. */
  fp_did: string;
  fp_dfp: string;
  isJailBroken: boolean;
  canMockLocation: boolean;
  trustFall: boolean;
  isDebuggedMode: boolean;
}

export async function readFingerPrint(): Promise<FingerPrint> {
  const isJailBroken = await Device.isRootedExperimentalAsync().catch(() => false);
  return {
    fp_did: '',
    fp_dfp: '',
    isJailBroken,
    canMockLocation: false,
    trustFall: isJailBroken,
    isDebuggedMode: __DEV__,
  };
}
