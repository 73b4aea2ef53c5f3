import { AppConstants } from '../constants/AppConstants';
import { currentHostVersion } from './HostConfig';

/** Names edition, platform and app version to the services; renewals of a sign-in must carry the same one. */
export const buildClientId = (version: string, os: string, appVersion: string): string =>
  ['zorvik-us', os, version, appVersion].join('_');

export const getClientId = (): string => buildClientId(currentHostVersion(), AppConstants.os, AppConstants.version);
