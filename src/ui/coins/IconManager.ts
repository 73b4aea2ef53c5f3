import { getHostConfig } from '@/core/host/HostConfig';

/** Name of a coin or market in the address of its icon. */
const convertToUriName = (name?: string): string => (name ?? '').toLowerCase().replace(/[.+ /?%#=\\[\]]/g, '_');

const address = (folder: string, name?: string): string =>
  name ? `${getHostConfig().iconHost}/${folder}/${convertToUriName(name)}_3x.png` : '';

/** Addresses of the icons of coins and markets. */
export const IconManager = {
  convertToUriName,
  getMarketIconUri: (market?: string): string => address('exchange', market),
  /** Address of a coin's icon. A futures coin has the icon of its coin. */
  getCoinIconUri: (coin?: string): string => address('coin', coin?.replace(/\.SWAP$/, '')),
};

/** Address of the icon for a coin's full name, including ".SWAP". */
export const getFullNameIconUri = (coin?: string): string => address('coin', coin);
