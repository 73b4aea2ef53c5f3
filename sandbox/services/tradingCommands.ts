import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { CommandRefused } from '../exchange';
import { textField, UnfitField } from '../fields';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';
import type { Market } from '../trading/markets';

/**
 * Commands by which tests and demos change the markets. The report `totals` has the sum of each coin, which these
 * changes must not alter.
 */
export const tradingCommands: Service = (_routes, exchange) => {
  exchange.report('totals', () => tradingOf(exchange).ledger.totals());

  /** Market of a pair, or of a perpetual contract like "BTC.SWAP/USDT". */
  const marketOf = (body: Readonly<Record<string, unknown>>): Market => {
    const trading = tradingOf(exchange);
    const symbol = textField(body, 'symbol');
    const [base = '', quote = ''] = symbol.split('/');
    const market = trading.market(symbol) ?? trading.instruments.find(ExchangeID.ZORVIK_SWAP, base, quote)?.market;
    if (!market) throw new CommandRefused(`${symbol} isn't traded here`);
    return market;
  };

  /**
   * Sets the fraction that a contract pays at each funding. If it is negative, those who have sold the contract pay.
   */
  exchange.command('funding', (body) => {
    const { symbol, funding } = marketOf(body);
    const rate = Number(textField(body, 'rate'));
    if (!(Math.abs(rate) < 1)) throw new UnfitField('rate', 'a fraction');
    funding.rate = rate;
    return { symbol, rate: String(rate) };
  });

  exchange.command('prices', (body) => {
    const trading = tradingOf(exchange);
    const market = marketOf(body);
    if (body.walk === true) {
      trading.matching.walkOn(market);
    } else {
      // The market holds the nearest price that it knows; the answer names it.
      const ticks = new SafeDecimal(textField(body, 'price')).div(market.tick).toDecimalPlaces(0);
      if (!ticks.gt(0)) throw new UnfitField('price', `at least ${market.tick}`);
      trading.matching.hold(market, ticks.toNumber());
    }
    return { symbol: market.symbol, price: trading.price(market).toString() };
  });
};
