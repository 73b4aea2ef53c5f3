/** Websites that show a transaction, by coin and chain or by the chain alone. */
const EXPLORERS: Readonly<Record<string, string>> = {
  'BTC-MAINNET': 'https://mempool.space/tx/',
  'ETH-MAINNET': 'https://etherscan.io/tx/',
  ERC20: 'https://etherscan.io/tx/',
  TRC20: 'https://tronscan.org/#/transaction/',
  'TRX-MAINNET': 'https://tronscan.org/#/transaction/',
  'BEP20(BSC)': 'https://bscscan.com/tx/',
  'SOL-MAINNET': 'https://solscan.io/tx/',
  'XRP-MAINNET': 'https://xrpscan.com/tx/',
  'XLM-MAINNET': 'https://stellar.expert/explorer/public/tx/',
  'LTC-MAINNET': 'https://blockchair.com/litecoin/transaction/',
  'DOGE-MAINNET': 'https://blockchair.com/dogecoin/transaction/',
  'BCH-MAINNET': 'https://blockchair.com/bitcoin-cash/transaction/',
  'ADA-MAINNET': 'https://cardanoscan.io/transaction/',
};

interface Transaction {
  coinName: string;
  protocol: string;
  txId: string;
}

/** Web page of a transaction; nothing where the chain has no known website. */
export function getBlockExplorerUrl({ coinName, protocol, txId }: Transaction): string | undefined {
  const chain = protocol.toUpperCase();
  const explorer = EXPLORERS[`${coinName.toUpperCase()}-${chain}`] ?? EXPLORERS[chain];
  return explorer && explorer + encodeURIComponent(txId);
}
