import type { Messenger } from './messengers';

export type { Messenger } from './messengers';

/** Always empty: web pages can't learn which apps are installed. */
export const installedApp = async (): Promise<readonly Messenger[]> => [];

export const shareImage = (_picture: string, messenger: Messenger): Promise<void> =>
  Promise.reject(new Error(`A browser can't open ${messenger}`));
