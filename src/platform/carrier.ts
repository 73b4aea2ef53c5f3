/** Country code of the phone's mobile network, such as "310". `undefined` without a network, as in browsers. */
export async function readMcc(): Promise<string | undefined> {
  try {
    const { getMobileCountryCodeAsync } = await import('expo-cellular');
    return (await getMobileCountryCodeAsync()) ?? undefined;
  } catch {
    return undefined;
  }
}
