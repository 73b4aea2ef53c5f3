import type { Service } from './service';
import { publicApi } from './services/publicApi';

/** Every service of the exchange. Those that others build on stand first. */
export const services: readonly Service[] = [publicApi];
