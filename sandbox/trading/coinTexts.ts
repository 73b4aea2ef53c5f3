/**
 * Supplies the descriptive texts of coins as one constant table, looked up by a coin's code in
 * capitals. A value comes in two shapes: a plain string, which is English, or an object with one
 * text per language. Code that reads the table has to tell them apart, for instance with `typeof`,
 * before it picks a language. The keys are coin codes and not codes of chains: "USDT" finds a
 * text, "USDTTRC20" finds `undefined`. The same goes for a thousandth coin such as "MBTC", whose
 * text stands only under the code in its `milliOf`, "BTC".
 */
interface Translated {
  /**
   * May hold several paragraphs, parted by a blank line (`\n\n`) as in the texts of BTC and ETH,
   * so whatever shows it must deal with line breaks. A coin with English alone has its text
   * directly in the table and not in this field.
   */
  readonly en: string;
  /**
   * Simplified Chinese. A translation need not follow the English sentence by sentence: the one of
   * BTC is a single paragraph and leaves out the halving.
   */
  readonly zh: string;
  /**
   * Traditional Chinese, kept apart from `zh` because the two differ in characters and also in
   * words, such as 网络 and 網路 for a network.
   */
  readonly tw: string;
  /**
   * Korean. Like the other languages it is not optional, so an entry that becomes an object must
   * name all four fields to compile.
   */
  readonly ko: string;
}

/** Descriptions of coins, by code. Most exist in English alone, and many coins have none. */
export const COIN_TEXTS: Readonly<Record<string, string | Translated>> = {
  BTC: {
    en: 'Bitcoin is the first cryptocurrency. It began in January 2009 and needs no bank: a network of computers all over the world keeps one shared record of every payment, the blockchain.\n\nNew bitcoins go to those who secure the network. About every four years their number is halved, and there will never be more than 21 million of them.',
    zh: '比特币是第一种加密货币，诞生于2009年1月。它不依赖银行：遍布全球的计算机网络共同维护一份记录每笔付款的账本，即区块链。比特币的总量永远不会超过2100万枚。',
    tw: '比特幣是第一種加密貨幣，誕生於2009年1月。它不依賴銀行：遍布全球的電腦網路共同維護一份記錄每筆付款的帳本，即區塊鏈。比特幣的總量永遠不會超過2100萬枚。',
    ko: '비트코인은 2009년 1월에 시작된 최초의 암호화폐입니다. 은행 없이 전 세계의 컴퓨터 네트워크가 모든 결제를 기록하는 하나의 장부, 블록체인을 함께 관리합니다. 총 발행량은 2,100만 개를 넘지 않습니다.',
  },
  ETH: {
    en: 'Ethereum is a network that runs programs, called smart contracts, as well as payments. Its coin, ether, pays for their work.\n\nSince September 2022 those who stake ether, and no longer miners, secure the network.',
    zh: '以太坊是一个不仅能付款、还能运行智能合约程序的网络。以太币用于支付这些程序的运行费用。自2022年9月起，网络由质押以太币的人保护，不再需要矿工。',
    tw: '',
    ko: '',
  },
  SOL: 'Solana is a blockchain built for speed: it orders transactions by a shared clock, so that thousands of them fit into a second at fees far below a cent.',
  XRP: 'XRP is the coin of the XRP Ledger, which settles payments between currencies in a few seconds. All 100 billion coins were made at its start in 2012.',
  DOGE: 'Dogecoin began in December 2013 as a joke about a Shiba Inu dog and stayed as a coin for tips and small payments. Five billion new coins are made each year.',
  ADA: 'Cardano is a blockchain whose changes are first published and reviewed as research. Its coin, ada, is staked by its owners to secure the network.',
  USDT: 'Tether is a stablecoin: each USDT is meant to be worth one US dollar and is backed by the reserves of its issuer.',
  USDC: 'USD Coin is a stablecoin: each USDC is meant to be worth one US dollar and is backed by cash and short-term US government bonds.',
  LTC: 'Litecoin began in October 2011 as a lighter sister of Bitcoin: its blocks come every two and a half minutes, and there will be at most 84 million coins.',
  LINK: 'Chainlink brings facts from outside, such as prices, to smart contracts. Those who deliver them are paid in LINK.',
  AVAX: 'Avalanche is a platform on which anybody can start a blockchain with rules of its own. AVAX pays the fees, which are burned.',
  DOT: 'Polkadot connects blockchains, so that they can exchange messages and share their security. Owners of DOT vote on its changes.',
  BCH: 'Bitcoin Cash split from Bitcoin in August 2017 over the size of blocks: larger ones leave room for more payments at low fees.',
  SHIB: 'Shiba Inu is a token on Ethereum named after the dog breed. It began in August 2020 with a quadrillion tokens.',
  MATIC: 'Polygon carries transactions beside Ethereum at lower fees, and settles them there.',
  UNI: 'Uniswap is an exchange made of smart contracts: people trade with pools of coins in place of an order book. Owners of UNI vote on its rules.',
  ATOM: 'Cosmos is a family of independent blockchains that can send each other coins and messages. ATOM secures its hub.',
  XLM: 'Stellar moves money between currencies and countries in seconds. Its coin, the lumen, pays the tiny fees.',
  ETC: 'Ethereum Classic is the chain that went on unchanged when Ethereum reversed a theft in July 2016.',
  NEAR: 'NEAR is a blockchain that splits its work among groups of computers, and has account names that people can read.',
  FIL: 'Filecoin is a market for storage: people rent out free space on their disks and are paid in FIL while they keep the files.',
  AAVE: 'Aave is a lending market made of smart contracts: deposits earn interest, and loans are covered by other coins.',
};
