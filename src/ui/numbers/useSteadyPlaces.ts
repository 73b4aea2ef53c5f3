import { useRef } from 'react';
import { placesFor } from '@/lib/common/figures';

/**
 * How far a price must pass a limit, such as 100, before its number of decimals changes. Otherwise the decimals of a
 * price near the limit would come and go.
 */
const REACH = 1.1;

/** Number of decimals for a price that keeps changing. `of` names the price; for another one the count begins anew. */
export function useSteadyPlaces(of: unknown): (price: number) => number {
  const held = useRef<{ of: unknown; places?: number }>({ of });
  return (price) => {
    if (held.current.of !== of) held.current = { of };
    const { places } = held.current;
    const isNear = places !== undefined && [price * REACH, price / REACH].some((near) => placesFor(near) === places);
    if (!isNear && price > 0) held.current.places = placesFor(price);
    return held.current.places ?? placesFor(price);
  };
}
