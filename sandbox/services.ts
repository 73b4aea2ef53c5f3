import type { Service } from './service';
import { favourites } from './services/favourites';
import { files } from './services/files';
import { manageApi } from './services/manageApi';
import { membership } from './services/membership';
import { profile } from './services/profile';
import { publicApi } from './services/publicApi';
import { signIn } from './services/signIn';
import { signUp } from './services/signUp';
import { thirdAccounts } from './services/thirdAccounts';
import { verification } from './services/verification';

/** Every service of the exchange. Those that others build on stand first. */
export const services: readonly Service[] = [
  publicApi,
  manageApi,
  files,
  signIn,
  signUp,
  thirdAccounts,
  verification,
  profile,
  membership,
  favourites,
];
