export interface Position {
  lat: number;
  lng: number;
}

const LONGEST_WAIT = 15_000;
/** A position that the phone knew a moment ago will do. */
const FRESH = 10_000;

/** Whether the app may know where the phone is while people use it. Asks them if it `mayAsk`. */
export async function requestLocationPermission(mayAsk = true): Promise<boolean> {
  const { getForegroundPermissionsAsync, requestForegroundPermissionsAsync } = await import('expo-location');
  return (await (mayAsk ? requestForegroundPermissionsAsync() : getForegroundPermissionsAsync())).granted;
}

/** Where the phone is. Without an answer in time it fails. */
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
