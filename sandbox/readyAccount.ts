/** The user who is there from the start. The password guards nothing: it exists in the sandbox alone. */
export const READY_ACCOUNT = {
  email: 'demo@zorvik.test',
  password: 'Sandbox2024',
  balances: {
    USD: '25000',
    USDT: '10000',
    USDC: '5000',
    BTC: '0.75',
    ETH: '6.5',
    SOL: '80',
    XRP: '3000',
    DOGE: '12000',
  },
} as const;
