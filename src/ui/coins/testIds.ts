export const coinIds = {
  /** By the chain's id, such as "TRC20". */
  chain: (protocol: string) => `coin-chain-${protocol}`,
  address: 'coin-address',
  scanAddress: 'coin-address-scan',
};
