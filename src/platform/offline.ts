/** Whether the phone says that it has no connection at all. A phone that can't tell counts as connected. */
export async function isOffline(): Promise<boolean> {
  try {
    const { getNetworkStateAsync } = await import('expo-network');
    return (await getNetworkStateAsync()).isConnected === false;
  } catch {
    return false;
  }
}
