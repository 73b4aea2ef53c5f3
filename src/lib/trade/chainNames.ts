/** Names of chains, by coin and chain or by the chain alone. */
const NAMES: Readonly<Record<string, string>> = {
  'BTC-MAINNET': 'Bitcoin',
  ERC20: 'Ethereum (ERC20)',
  'ETH-MAINNET': 'Ethereum (ERC20)',
  BEP20: 'BNB Smart Chain (BEP20)',
  'BEP20(BSC)': 'BNB Smart Chain (BEP20)',
  'ADA-MAINNET': 'Cardano',
  'ALGO-MAINNET': 'Algorand',
  'APT-MAINNET': 'APT',
  'ATOM-MAINNET': 'Cosmos',
  'BCH-MAINNET': 'Bitcoin Cash',
  BEP2: 'BNB Beacon Chain (BEP2)',
  'BSV-MAINNET': 'Bitcoin SV',
  TRC20: 'Tron (TRC20)',
  'DASH-MAINNET': 'Dash',
  'DOGE-MAINNET': 'Dogecoin',
  'DOT-MAINNET': 'Polkadot',
  'EOS-MAINNET': 'EOS',
  'ETC-MAINNET': 'Ethereum Classic',
  ETHPOW: 'EthereumPoW',
  ARBITRUM: 'Arbitrum One',
  OPTIMISM: 'Optimism',
  'FIL-MAINNET': 'Filecoin',
  'FTM-MAINNET': 'Fantom',
  SOLANA: 'Solana',
  'SOL-MAINNET': 'Solana',
  'LTC-MAINNET': 'Litecoin',
  'LUNC-MAINNET': 'Terra Classic',
  'MATIC-MAINNET': 'MATIC(Polygon)',
  MATIC: 'MATIC(Polygon)',
  'NEAR-MAINNET': 'NEAR Protocol',
  'VET-MAINNET': 'VeChain',
  'XLM-MAINNET': 'Stellar Network',
  'XRP-MAINNET': 'Ripple',
  'XTZ-MAINNET': 'Tezos',
};

/** Name of a chain as the user knows it. */
export function parseProtocolToDisplay(coin: string, protocol = ''): string {
  // Only the chain is put in capitals, as the keys are. The coin must already be in capitals to
  // match a key with a coin in it.
  const chain = protocol.toUpperCase();
  // The pair goes first, since "MAINNET" alone names no chain: BTC with "mainnet" gives "Bitcoin".
  // USDT with "trc20" has no pair and falls back to "Tron (TRC20)". An unknown chain comes back as
  // it was written.
  return NAMES[`${coin}-${chain}`] ?? NAMES[chain] ?? protocol;
}
