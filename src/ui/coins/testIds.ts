export const coinIds = {
  /** Button that opens the list of all coins. */
  choose: 'coin-choose',
  notOffered: 'coin-not-offered',
  /** Button of a network, by its id, such as "TRC20". */
  chain: (protocol: string) => `coin-chain-${protocol}`,
  address: 'coin-address',
  scanAddress: 'coin-address-scan',
};
