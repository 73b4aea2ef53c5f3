import { AppConstants } from '../constants/AppConstants';
import { currentHostVersion } from './HostConfig';

/**
 * Name that tells the services the edition, platform and app version. A renewal of a sign-in must send the same name.
 */
export const buildClientId = (version: string, os: string, appVersion: string): string =>
  ['zorvik-us', os, version, appVersion].join('_');

export const getClientId = (): string => buildClientId(currentHostVersion(), AppConstants.os, AppConstants.version);
