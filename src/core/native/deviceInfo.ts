import { useEffect, useState } from 'react';
import { map, type Observable, switchMap } from 'rxjs';
import type { DeviceInfo } from '@/lib/account/steps';
import { ObservableUtils } from '@/lib/common/ObservableUtils';
import { expecting, type ReadBy, recordOf, text } from '@/lib/common/readers';
import { encryptInPieces } from '@/lib/common/rsa';
import { now } from '@/lib/common/serverTime';
import { useAccountInfo } from '../account/useAccount';
import { AppConstants } from '../constants/AppConstants';
import { getClientId } from '../host/clientId';
import { getHostConfig } from '../host/HostConfig';
import { useLocale } from '../i18n/useTranslators';
import { getFingerPrint } from './NativeUtils';

// This module loads with the screens that move money: the start needs none of it.

type FingerPrint = Record<string, unknown>;

const readKey = recordOf({ key_id: text, key_val: text }, 'key_id', 'key_val');
type PublicKey = ReadBy<typeof readKey>;

const ownNames = (lang: string) => ({ device_id: AppConstants.deviceId, client_id: getClientId(), lang });

/**
 * Asks for the service's public key. Facts about the device are encrypted with it, so that nobody else can read them.
 */
const queryPubKeyInfo = (lang: string, { fp_did, fp_dfp }: FingerPrint): Observable<PublicKey> =>
  ObservableUtils.getV2(`${getHostConfig().accountServiceHost}/pubkey`, { ...ownNames(lang), fp_did, fp_dfp }).pipe(
    map(expecting(readKey)),
  );

/**
 * Encrypts facts about the device in pieces, since the key limits the bytes of each. The pieces are cut by characters,
 * so characters beyond plain ASCII are first written as their codes.
 */
export const encryptFacts = (publicKey: string, facts: object): string =>
  encryptInPieces(
    publicKey,
    JSON.stringify(facts).replace(
      /[^ -~]/g,
      (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`,
    ),
    501,
  );

const factsOf = ({ fp_dfp, isDebuggedMode, isJailBroken, trustFall, canMockLocation }: FingerPrint) => {
  const { navigator = {} } = globalThis as { navigator?: { appVersion?: string; userAgent?: string } };
  return {
    device_id: AppConstants.deviceId,
    fingerprint: fp_dfp,
    device_name: navigator.appVersion,
    screen_resolution: `${AppConstants.screenWidth} ${AppConstants.screenHeight}`,
    system_lang: AppConstants.sys_lang,
    timezone: AppConstants.tzName,
    timezoneOffset: AppConstants.tzOffset,
    user_agent: navigator.userAgent,
    platform: AppConstants.os,
    brand_model: `${AppConstants.brand}/${AppConstants.model}`,
    isDebuggedMode,
    isJailBroken,
    trustFall,
    canMockLocation,
    sys_region: AppConstants.region,
    os_version: AppConstants.os_api,
    timestamp: now(),
  };
};

/**
 * Encrypted facts about this device, which a withdrawal sends to the risk checks. Nothing waits for them: until they
 * are ready, only the device's id is sent.
 */
export function useAppDeviceInfo(): DeviceInfo {
  const lang = useLocale();
  const [info, setInfo] = useState<DeviceInfo>({ device_id: AppConstants.deviceId });
  useEffect(() => {
    const reading = getFingerPrint()
      .pipe(
        switchMap((print) =>
          queryPubKeyInfo(lang, print).pipe(map(({ key_val }) => encryptFacts(key_val, factsOf(print)))),
        ),
      )
      .subscribe({ next: setInfo, error: () => {} });
    return () => reading.unsubscribe();
  }, [lang]);
  return info;
}

/** Tells the risk checks that this device has opened a screen. */
export function useDeviceFPInfo(path: string): void {
  const lang = useLocale();
  const { userId } = useAccountInfo();
  useEffect(() => {
    const report = (print: FingerPrint, { key_id, key_val }: PublicKey) => {
      const timestamp = now();
      const { fp_did, fp_dfp } = print;
      const data = encryptFacts(key_val, { ...ownNames(lang), ...print, timestamp, path });
      AppConstants.setFpdId(String(fp_did ?? ''));
      const body = { ...ownNames(lang), fp_did, fp_dfp, key_id, timestamp, path, data };
      return ObservableUtils.postV2(`${getHostConfig().accountServiceHost}/fp/device`, body);
    };
    const telling = getFingerPrint(userId)
      .pipe(switchMap((print) => queryPubKeyInfo(lang, print).pipe(switchMap((key) => report(print, key)))))
      .subscribe({ error: () => {} });
    return () => telling.unsubscribe();
  }, [lang, userId, path]);
}
