export interface Position {
  lat: number;
  lng: number;
}

const LONGEST_WAIT = 15_000;
/** Age (ms) up to which the phone's last known position will do. */
const FRESH = 10_000;

/** Whether the app may know the phone's position while it is in use. With `mayAsk` the user is asked. */
export async function requestLocationPermission(mayAsk = true): Promise<boolean> {
  const { getForegroundPermissionsAsync, requestForegroundPermissionsAsync } = await import('expo-location');
  return (await (mayAsk ? requestForegroundPermissionsAsync() : getForegroundPermissionsAsync())).granted;
}

/** The phone's position. Fails without an answer in time. */
export async function getPosition(): Promise<Position> {
  const { Accuracy, getCurrentPositionAsync, getLastKnownPositionAsync } = await import('expo-location');
  const find = () => {
    const tooLate = new Promise<never>((_, reject) => {
      setTimeout(() => reject(new Error('The phone found no position in time')), LONGEST_WAIT);
    });
    return Promise.race([getCurrentPositionAsync({ accuracy: Accuracy.High }), tooLate]);
  };
  const { coords } = (await getLastKnownPositionAsync({ maxAge: FRESH }).catch(() => null)) ?? (await find());
  return { lat: coords.latitude, lng: coords.longitude };
}
