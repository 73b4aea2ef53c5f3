import type { EntryModule } from './entry';

/** Every page of the gallery, under the entry's name; the address /?gallery=NAME opens it. */
export const entries: Readonly<Record<string, () => Promise<EntryModule>>> = {
  Icon: () => import('./entries/Icon'),
  Illustration: () => import('./entries/Illustration'),
  Text: () => import('./entries/Text'),
};
