import { useCallback, useEffect, useState } from 'react';
import { type IpLimits, useIpLimits } from '@/core/config/configFiles';
import { type IpLocale, initIPLocaleData, useIPLocale } from '@/core/config/ipLocale';
import { CountryArray } from '@/lib/account/countries';
import { IdentityService } from '@/lib/account/IdentityService';
import { getPosition, type Position, requestLocationPermission } from '@/platform/location';
import { type SuspectedPlace, suspectedPlace } from './suspended';

/** Steps to the name of the state in which the user is: permission, position, name. */
export const ELocationStatus = {
  PERMISSIONS_NOT_START: 'permissions_not_start',
  PERMISSIONS_LOADING: 'permissions_loading',
  PERMISSIONS_SUCCESS: 'permissions_success',
  PERMISSIONS_FAIL: 'permissions_fail',
  PERMISSIONS_EJECT: 'permissions_reject',
  GET_POSITION_NOT_START: 'get_position_not_start',
  GET_POSITION_LOADING: 'get_position_loading',
  GET_POSITION_SUCCESS: 'get_position_success',
  GET_POSITION_FAIL: 'get_position_fail',
  GET_GEO_NOT_START: 'get_geo_not_start',
  GET_GEO_LOADING: 'get_geo_loading',
  GET_GEO_SUCCESS: 'get_geo_success',
  GET_GEO_FAIL: 'get_geo_fail',
} as const;
export type ELocationStatus = (typeof ELocationStatus)[keyof typeof ELocationStatus];

const Status = ELocationStatus;

export function useLocationPermission(): [state: ELocationStatus, request: (mayAsk?: boolean) => void] {
  const [state, setState] = useState<ELocationStatus>(Status.PERMISSIONS_NOT_START);
  const request = useCallback((mayAsk?: boolean) => {
    setState(Status.PERMISSIONS_LOADING);
    requestLocationPermission(mayAsk).then(
      (isGranted) => setState(isGranted ? Status.PERMISSIONS_SUCCESS : Status.PERMISSIONS_EJECT),
      () => setState(Status.PERMISSIONS_FAIL),
    );
  }, []);
  return [state, request];
}

/** Reads the phone's position once, as soon as the user allows it. */
export function useLocation(): [
  position: Position | undefined,
  state: ELocationStatus,
  request: (mayAsk?: boolean) => void,
] {
  const [permission, request] = useLocationPermission();
  const [position, setPosition] = useState<Position>();
  const [state, setState] = useState<ELocationStatus>(Status.GET_POSITION_NOT_START);
  const isAllowed = permission === Status.PERMISSIONS_SUCCESS;
  useEffect(() => {
    if (!isAllowed) return;
    setState(Status.GET_POSITION_LOADING);
    getPosition().then(
      (found) => {
        setPosition(found);
        setState(Status.GET_POSITION_SUCCESS);
      },
      () => setState(Status.GET_POSITION_FAIL),
    );
  }, [isAllowed]);
  return [position, isAllowed ? state : permission, request];
}

/** Name of the state in which the phone is. */
export function useGPSAddress() {
  const [position, locationState, requestGPSPermission] = useLocation();
  const [positionData, setPositionData] = useState<{ state?: string }>();
  const [state, setState] = useState<ELocationStatus>(Status.GET_GEO_NOT_START);
  useEffect(() => {
    if (!position) return;
    setState(Status.GET_GEO_LOADING);
    const asking = IdentityService.getPlace(position).subscribe({
      next: (place) => {
        setPositionData(place);
        setState(Status.GET_GEO_SUCCESS);
      },
      error: () => setState(Status.GET_GEO_FAIL),
    });
    return () => asking.unsubscribe();
  }, [position]);
  const geoState = locationState === Status.GET_POSITION_SUCCESS ? state : locationState;
  return { positionData, geoState, requestGPSPermission };
}

/** Values of `ELocationStatus` without a position: then only the IP address tells where the user is. */
const WITHOUT_POSITION: readonly ELocationStatus[] = [
  Status.PERMISSIONS_FAIL,
  Status.PERMISSIONS_EJECT,
  Status.GET_POSITION_FAIL,
];

/** Whether the name of the state is known, or can't be found out. */
const isSettled = (state: ELocationStatus): boolean =>
  state === Status.GET_GEO_SUCCESS || WITHOUT_POSITION.includes(state);

export function isThere(suspect: SuspectedPlace | undefined, geoState: ELocationStatus, state?: string): boolean {
  if (!suspect?.isRegion) return Boolean(suspect);
  return WITHOUT_POSITION.includes(geoState) || state === suspect.name;
}

interface Sources {
  ipLimits: IpLimits;
  ipLocale?: IpLocale;
}

/**
 * Name of the place where the user is, if the exchange isn't offered there. The phone's position is only asked for if
 * the user's IP address belongs to such a region. Until the position is known, nobody is newly blocked, and nobody who
 * is blocked gets in. `lookAgain` checks whether the user has left the region, without asking them for a permission.
 */
export function useIPLimitSuspendedInner(): [place: string | undefined, sources: Sources, lookAgain: () => void] {
  const ipLimits = useIpLimits();
  const ipLocale = useIPLocale();
  const { positionData, geoState, requestGPSPermission } = useGPSAddress();
  const suspect = suspectedPlace(ipLocale, ipLimits);
  const needsPosition = Boolean(suspect?.isRegion);
  const mustAsk = needsPosition && geoState === Status.PERMISSIONS_NOT_START;
  useEffect(() => {
    if (mustAsk) requestGPSPermission();
  }, [mustAsk, requestGPSPermission]);
  const lookAgain = useCallback(() => {
    initIPLocaleData();
    if (needsPosition) requestGPSPermission(false);
  }, [needsPosition, requestGPSPermission]);

  const named = CountryArray.find(({ code }) => code === suspect?.name)?.name ?? suspect?.name;
  const [held, hold] = useState<string>();
  const isOpen = needsPosition && !isSettled(geoState);
  const place = isOpen ? held : isThere(suspect, geoState, positionData?.state) ? named : undefined;
  if (place !== held) hold(place);
  return [place, { ipLimits, ipLocale }, lookAgain];
}

export function useIpLimitInfo(): { isSuspended: boolean; currentLocationName?: string } {
  const [place] = useIPLimitSuspendedInner();
  return { isSuspended: place !== undefined, currentLocationName: place };
}
