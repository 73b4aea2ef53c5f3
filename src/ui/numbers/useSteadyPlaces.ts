import { useRef } from 'react';
import { placesFor } from '@/lib/common/figures';

/** How far a price goes beyond a limit, such as 100, before it changes its decimals: around it they would come and go. */
const REACH = 1.1;

/** The decimals of one price that ticks. `of` names it: another one begins anew. */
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
