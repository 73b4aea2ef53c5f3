export const coinIds = {
  /** Opens the list of all coins. */
  choose: 'coin-choose',
  notOffered: 'coin-not-offered',
  /** By the chain's id, such as "TRC20". */
  chain: (protocol: string) => `coin-chain-${protocol}`,
  address: 'coin-address',
  scanAddress: 'coin-address-scan',
};
