import type { Observable } from 'rxjs';
import { AccountManager } from '@/core/account/AccountManager';
import type { DateFormatter } from '@/core/i18n/DateFormatter';
import { commentAgoSecondDisplay } from '@/core/i18n/timeAgo';
import type { Translate } from '@/core/i18n/translate';
import type { SignedDevice, SignedDevices } from '@/lib/account/accountVocabulary';
import { ClientPlatform } from '@/lib/common/dependency';
import { ErrorGenerate } from '@/lib/common/failure';
import { isRecord } from '@/lib/common/isRecord';
import { UNKNOWN_FIGURE } from '@/lib/common/NumberCommonUtils';
import type { MessageKey } from '@/locales/en';

export const querySignedList = (): Observable<SignedDevices> => AccountManager.shared.getSignedDevices();

/** Ends the sign-in of one device, or of all. The service decides whether all includes this one. */
export const revokeSignedDevice = (device: SignedDevice | 'all'): Observable<unknown> =>
  AccountManager.shared.revokeSignedDevice(
    device === 'all'
      ? { revoke_all: true }
      : {
          token_id: device.token_id,
          token_platform: device.platform,
          token_client_id: device.client_id,
          token_device_id: device.device_id,
          token_hash: device.hash,
        },
  );

const SAME_DEVICE = ['hash', 'token_id', 'device_id'] as const;

/** Whether two records are of the same device. Older records lack some ids: one that both lack doesn't count. */
export const isSameDevice = (one: SignedDevice, other: SignedDevice): boolean =>
  SAME_DEVICE.some((id) => one[id] && one[id] === other[id]);

const ERRORS: Partial<Record<number | string, MessageKey>> = {
  [-101503]: 'logged_device_logout_current_error',
  [-101501]: 'logged_device_logout_error',
  [-101500]: 'logged_device_get_list_error',
};

export function parseDeviceManagerError(error: unknown, translate: Translate): string {
  const { code, message } = ErrorGenerate.formatterError(error);
  const known = ERRORS[code];
  return known ? translate(known) : message;
}

const PLATFORMS: readonly [word: string, name: string][] = [
  [ClientPlatform.IOS, 'iOS'],
  [ClientPlatform.ANDROID, 'Android'],
  [ClientPlatform.WEB, 'Web'],
];

const platformName = (text = ''): string => PLATFORMS.find(([word]) => text.includes(word))?.[1] ?? UNKNOWN_FIGURE;

/** "zorvik-us_ios_v2" names the app, what it runs on, and its version. */
function appNameOf(clientId: string): string {
  const [app = '', platform, ...others] = clientId.split('_');
  const name = app.charAt(0).toUpperCase() + app.slice(1);
  return [name, ...(platform === undefined ? [] : [platformName(platform)]), ...others].join(' ');
}

function readInfo(text: string): Record<'device_name' | 'app_name' | 'ip_loc', string | undefined> {
  let info: unknown;
  try {
    info = JSON.parse(text);
  } catch {
    // Some clients write a text that isn't JSON.
  }
  const textOf = (name: string) => {
    const value = isRecord(info) ? info[name] : undefined;
    return typeof value === 'string' && value ? value : undefined;
  };
  return { device_name: textOf('device_name'), app_name: textOf('app_name'), ip_loc: textOf('ip_loc') };
}

/** Texts about a device on which the user is signed in. The current one says "in use" instead of a time. */
export function describeDevice(
  device: SignedDevice,
  translate: Translate,
  formatter: DateFormatter,
  isCurrent = false,
) {
  const { device_name, app_name, ip_loc } = readInfo(device.device_info);
  const clientId = device.client_id ?? '';
  const unknown = translate('home_scan_decryData_unknown');
  // The service writes UTC without saying so.
  const since = Date.parse(`${device.create_time}Z`);
  const time = Number.isNaN(since) ? UNKNOWN_FIGURE : commentAgoSecondDisplay(since, translate, formatter);
  const use = isCurrent ? translate('device_in_use') : translate('device_signed_in', { time });
  return {
    isWeb: device.platform === ClientPlatform.WEB,
    deviceName: device_name ?? platformName(clientId),
    app: app_name ?? appNameOf(clientId),
    signIn: `${ip_loc ?? (device.ip || unknown)} — ${use}`,
    ip: device.ip || unknown,
    location: ip_loc ?? UNKNOWN_FIGURE,
  };
}

export type DeviceTexts = ReturnType<typeof describeDevice>;
