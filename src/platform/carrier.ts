/** The country of the phone's mobile network, as networks number them: "310". Nothing without one, as in browsers. */
export async function readMcc(): Promise<string | undefined> {
  try {
    const { getMobileCountryCodeAsync } = await import('expo-cellular');
    return (await getMobileCountryCodeAsync()) ?? undefined;
  } catch {
    return undefined;
  }
}
