import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { ExchangeID } from '@/lib/trade/wireExchangeIds';
import { CommandRefused } from '../exchange';
import { textField, UnfitField } from '../fields';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';

/** What tests and demos do to the markets, and the sums that must not change. */
export const tradingCommands: Service = (_routes, exchange) => {
  exchange.report('totals', () => tradingOf(exchange).ledger.totals());

  exchange.command('prices', (body) => {
    const trading = tradingOf(exchange);
    const symbol = textField(body, 'symbol');
    const [base = '', quote = ''] = symbol.split('/');
    const market = trading.market(symbol) ?? trading.instruments.find(ExchangeID.ZORVIK_SWAP, base, quote)?.market;
    if (!market) throw new CommandRefused(`${symbol} isn't traded here`);
    if (body.walk === true) {
      trading.matching.walkOn(market);
    } else {
      // The nearest price that the market knows; the answer names it.
      const ticks = new SafeDecimal(textField(body, 'price')).div(market.tick).toDecimalPlaces(0);
      if (!ticks.gt(0)) throw new UnfitField('price', `at least ${market.tick}`);
      trading.matching.hold(market, ticks.toNumber());
    }
    return { symbol: market.symbol, price: trading.price(market).toString() };
  });
};
