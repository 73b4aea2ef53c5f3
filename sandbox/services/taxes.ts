import { servicePath } from '@/lib/common/wireHosts';
import { NO_TAX_FIGURES } from '@/lib/trade/wireExports';
import { WALLET_SERVICE_PATHS } from '@/lib/trade/wirePaths';
import type { Account } from '../accounts';
import { hourZoneOf } from '../days';
import { textField, UnfitField } from '../fields';
import { type Call, Refusal, type Service } from '../service';
import { tradingOf } from '../trading/current';
import { taxGain } from '../trading/taxGains';

const REFUSED = 40_300_900;
const METHODS = ['HIFO', 'FIFO'] as const;

interface Figures {
  readonly hifo: string;
  readonly fifo: string;
}

/** Profit or loss of a year by both ways to count it, and the report by email. */
export const taxes: Service = (routes, exchange) => {
  const host = servicePath('walletApiHost');
  const signed = { signed: true } as const;
  /** Yearly profit or loss by account, as commands have set it; null for a year without data. */
  const given = new WeakMap<Account, Figures | null>();

  const figuresOf = ({ account, query }: Call): Figures => {
    const set = given.get(account);
    const report = { userId: account.userId, year: Number(query.year), zone: hourZoneOf({ query }) };
    const [hifo, fifo] = METHODS.map((method) => taxGain(tradingOf(exchange), report, method));
    const figures = set === undefined && hifo && fifo ? { hifo: hifo.toFixed(8), fifo: fifo.toFixed(8) } : set;
    if (!figures) throw new Refusal(REFUSED, 'There is nothing to report', { mcode: NO_TAX_FIGURES });
    return figures;
  };

  routes.get(host + WALLET_SERVICE_PATHS.taxReport, figuresOf, signed);
  routes.get(
    host + WALLET_SERVICE_PATHS.sendTaxReport,
    (call) => {
      const { account, query } = call;
      const method = METHODS.find((each) => each === query.method);
      if (!method) throw new UnfitField('method', METHODS.join(' or '));
      const figures = figuresOf(call);
      if (!account.email) throw new Refusal(REFUSED, 'The account has no email address');
      const gain = method === 'HIFO' ? figures.hifo : figures.fifo;
      if (!exchange.options.quiet) console.log(`Tax report ${query.year} for ${account.email}: ${method} ${gain} USD`);
      return {};
    },
    signed,
  );

  /**
   * Sets an account's yearly profit or loss: decimal texts `hifo` and `fifo`, or `none`: true for a year without data.
   */
  exchange.command('taxes', (body) => {
    const account = exchange.accountFor(body);
    given.set(account, body.none === true ? null : { hifo: textField(body, 'hifo'), fifo: textField(body, 'fifo') });
    return {};
  });
};
