import { SafeDecimal } from '@/lib/common/SafeDecimal';
import { TEST_COMPARISON } from '@/lib/common/wireTestKeys';
import { PRICE_COMPARISON_PATH } from '@/lib/trade/wireOneStep';
import { optionalText, textField } from '../fields';
import { Refusal, type Service } from '../service';
import { tradingOf } from '../trading/current';

const WRONG_TOKEN = 401;

/** Sellers, and the part of the price that they take on top. */
const SELLERS = { 'Zorvik.US': 0.005, 'Harbor Coins': 0.009, Northbit: 0.014, 'Coin Kiosk': 0.021, 'Old Mill': 0.035 };

/** Outside service that tells what other sellers want for a coin. */
export const priceComparison: Service = (routes, exchange) => {
  routes.post(
    TEST_COMPARISON.path + PRICE_COMPARISON_PATH,
    ({ headers, body }) => {
      if (headers['bcc-authorization'] !== TEST_COMPARISON.token) throw new Refusal(WRONG_TOKEN, 'Unknown token');
      const price = tradingOf(exchange).dollarPrice(textField(body, 'coin'));
      const amount = new SafeDecimal(String(body.amount));
      const dir = optionalText(body, 'dir');
      const isBuy = dir === 'BUY';
      return Object.entries(SELLERS).map(([name, share]) => {
        const own = price.mul(isBuy ? 1 + share : 1 - share).toDP(8);
        // For an amount in dollars the answer is in the coin, and the other way round.
        const total = dir === 'SELL_COIN' ? amount.mul(own) : own.gt(0) ? amount.div(own) : amount;
        return {
          id: name,
          name,
          icon: '',
          quotation: { price: own.toNumber(), totalAmount: total.toDP(8).toNumber() },
        };
      });
    },
    { bare: true },
  );
};
