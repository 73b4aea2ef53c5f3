import { useIpLimits } from '@/core/config/configFiles';

/** Codes of the states in which the exchange serves a country. */
export function useServedRegions(countryCode: string): string[] {
  const served = useIpLimits().served?.find(({ country }) => country === countryCode);
  return (served?.serve_regions ?? [])
    .map(({ code }) => code)
    .sort((one, other) => one.toLowerCase().localeCompare(other.toLowerCase()));
}
