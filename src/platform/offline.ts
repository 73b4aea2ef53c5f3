/** Whether the phone says that it has no connection at all. One that can't tell may have one. */
export async function isOffline(): Promise<boolean> {
  try {
    const { getNetworkStateAsync } = await import('expo-network');
    return (await getNetworkStateAsync()).isConnected === false;
  } catch {
    return false;
  }
}
