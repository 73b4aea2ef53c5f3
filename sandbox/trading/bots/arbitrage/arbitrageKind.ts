/*
 * Checks the request for a new arbitrage bot and builds the bot, with its margin either in USDT or
 * in the coin. The order type decides which of two functions does this, and each reads its own
 * field names from the request. Every check comes before the constructor, so a refused request
 * leaves no bot behind. The kind also brings the services for terms and figures, and an example
 * request for a given pair.
 */
import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { ExchangeOrderType } from '@/lib/trade/wireOrderTypes';
import { UnfitField } from '../../../fields';
import type { BotKind } from '../BotKind';
import { refuseMaintenance, refuseTooLittle } from '../newBot';
import { decimal, text } from '../request';
import { arbitrageFigures } from './arbitrageFigures';
import { arbitrageTerms } from './arbitrageTerms';
import { CoinArbitrage, contractValue } from './CoinArbitrage';
import type { GapLimits } from './gap';
import { refuseOverQuota } from './quota';
import { UsdtArbitrage } from './UsdtArbitrage';

const { fsa, cm_fsa } = ExchangeOrderType;
/** Price gap at which a bot closes when the user names none. Between two dollar coins the gap is often wider. */
const CLOSES_AT = { fsa: '0.001', cm_fsa: '0.005' } as const;
const LEAST_USDT = 50;
const MOST_LEVERAGE = 3;

/**
 * The request only sets the opening limit; the closing one comes from the table, by order type.
 */
const limitsOf = (open: SafeDecimal, type: keyof typeof CLOSES_AT): GapLimits => ({
  open,
  close: new SafeDecimal(CLOSES_AT[type]),
});

const createCoinArbitrage: BotKind['create'] = (desk, origin, request) => {
  const investment = decimal(request, 'investment');
  const market = desk.marketOf(request);
  const contract = desk.contractOf(text(request, 'swap_base'), text(request, 'swap_quote'));
  // Only the base coins are compared, since the quotes differ: the coin may trade against USDT
  // while its contract is in USD.
  if (contract.base !== market.base) throw new UnfitField('swap_base', `a contract on ${market.base.code}`);
  refuseMaintenance(market, request);
  // The least investment is the value of one contract, which depends on the coin.
  const least = contractValue(market.base.code);
  if (investment.lt(least)) refuseTooLittle(`${least} ${market.quote.code}`);
  const limits = limitsOf(decimal(request, 'open_price_diff_limit'), cm_fsa);
  return new CoinArbitrage(desk, origin, market, contract, investment, limits);
};

const createUsdtArbitrage: BotKind['create'] = (desk, origin, request) => {
  const investment = decimal(request, 'investment');
  const market = desk.marketOf({ base: request.spotBase, quote: request.spotQuote });
  const contract = desk.contractOf(text(request, 'swapBase'), text(request, 'swapQuote'));
  // Stricter than for coin margin: the contract must follow this very market, so the quote has to
  // fit too.
  if (contract.follows !== market) throw new UnfitField('swapBase', `a contract on ${market.symbol}`);
  refuseMaintenance(market, request);
  const leverage = decimal(request, 'leverage');
  // Both ends are allowed, so 1 and 3 pass.
  if (leverage.lt(1) || leverage.gt(MOST_LEVERAGE)) throw new UnfitField('leverage', `from 1 to ${MOST_LEVERAGE}`);
  if (investment.lt(LEAST_USDT)) refuseTooLittle(`${LEAST_USDT} ${market.quote.code}`);
  const limits = limitsOf(decimal(request, 'price_diff_limit'), fsa);
  // The new bot doesn't exist yet, so the quota counts only the others. With 45000 already running
  // in a smaller coin, 5000 more passes and 5001 is refused.
  refuseOverQuota(desk.botsOf(origin.userId), market.base.code, investment);
  return new UsdtArbitrage(desk, origin, market, contract, investment, limits, leverage);
};

/**
 * A negative limit lets the bot open even while the contract is cheaper: with the coin at 100 and
 * the contract at 99.6, the gap is -0.004, which is above -0.005.
 */
const coinExample = (coin: string) => ({
  base: coin,
  quote: 'USDT',
  swap_base: `${coin}.CMSWAP`,
  swap_quote: 'USD',
  swap_exchange: ExchangeID.ZORVIK_SWAP,
  open_price_diff_limit: '-0.005',
});

const usdtExample = (coin: string) => ({
  spotBase: coin,
  spotQuote: 'USDT',
  swapBase: `${coin}.SWAP`,
  swapQuote: 'USDT',
  leverage: 2,
  price_diff_limit: '-0.001',
});

/**
 * Arbitrage bots: they hold a coin, sell its perpetual contract, and earn the funding fees. The contract's margin is in
 * USDT or in the coin.
 */
export const arbitrageKind: BotKind = {
  types: [fsa, cm_fsa],
  services: [arbitrageTerms, arbitrageFigures],
  create: (desk, origin, request) =>
    (origin.type === cm_fsa ? createCoinArbitrage : createUsdtArbitrage)(desk, origin, request),
  /** Not every pair has a contract: the example then uses one on the same coin, or on the largest coin. */
  example({ instruments }, { base }, type) {
    // The ending must match the whole rest of the contract's symbol, so a coin that only has a
    // contract with the other kind of margin falls back to BTC as well.
    const [ending, exampleOf] = type === cm_fsa ? ['.CMSWAP/USD', coinExample] : ['.SWAP/USDT', usdtExample];
    const coin = instruments.contracts.some(({ symbol }) => symbol === base + ending) ? base : 'BTC';
    const investment = '3000';
    // The investment is in USDT for both types, so the same sum serves as the coins that the
    // example needs.
    return { request: { ...exampleOf(coin), investment, ignore_state: true }, coins: { USDT: investment } };
  },
};
