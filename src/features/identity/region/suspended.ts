import type { IpLimits } from '@/core/config/configFiles';
import type { IpLocale } from '@/core/config/ipLocale';
import { regionCodeToName } from './regions';

export interface SuspectedPlace {
  name: string;
  /**
   * Only a part of the country isn't served. An IP address tells the country reliably, but not its parts, so the
   * phone's position decides.
   */
  isRegion: boolean;
}

/** Place to which the user's IP address belongs, if the exchange isn't offered there. */
export function suspectedPlace(address: IpLocale | undefined, limits: IpLimits): SuspectedPlace | undefined {
  const country = limits.suspended?.find((entry) => entry.country === address?.country_code);
  if (!country) return undefined;
  if (!country.regions?.length) return { name: address?.country_name || country.country, isRegion: false };
  const region = country.regions.find(({ code }) => code !== undefined && code === address?.region_code);
  // The file may name a region by its code alone. The phone's position is then compared with the app's own name.
  const name = region && (region.name || regionCodeToName(country.country, region.code));
  return name ? { name, isRegion: true } : undefined;
}
