import type { Service } from './service';
import { files } from './services/files';
import { manageApi } from './services/manageApi';
import { publicApi } from './services/publicApi';

/** Every service of the exchange. Those that others build on stand first. */
export const services: readonly Service[] = [publicApi, manageApi, files];
