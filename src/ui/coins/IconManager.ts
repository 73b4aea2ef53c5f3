import { getHostConfig } from '@/core/host/HostConfig';

/** What a coin or market is called in the address of its icon. */
const convertToUriName = (name?: string): string => (name ?? '').toLowerCase().replace(/[.+ /?%#=\\[\]]/g, '_');

const address = (folder: string, name?: string): string =>
  name ? `${getHostConfig().iconHost}/${folder}/${convertToUriName(name)}_3x.png` : '';

/** The addresses of coin and market icons. */
export const IconManager = {
  convertToUriName,
  getMarketIconUri: (market?: string): string => address('exchange', market),
  /** A futures coin has the icon of its coin. */
  getCoinIconUri: (coin?: string): string => address('coin', coin?.replace(/\.SWAP$/, '')),
};

/** The icon under a coin's full name, ".SWAP" included. */
export const getFullNameIconUri = (coin?: string): string => address('coin', coin);
