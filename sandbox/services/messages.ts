import { servicePath } from '@/lib/common/wireHosts';
import type { Exchange } from '../exchange';
import { isRecord, textField } from '../fields';
import { Phones } from '../phones';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';
import type { Order } from '../trading/orders';
import { viewerOf } from '../viewer';

/** Tab with orders by hand, on the app's page of past orders. */
const BY_HAND = '1';

/** Messages to users' phones: about orders that were filled, and whatever a command says. */
export const messages: Service = (routes, exchange) => {
  const phones = new Phones();
  const watch = () => tellOfOrders(exchange, phones);
  watch();
  exchange.onReset(() => {
    phones.clear();
    watch();
  });

  routes.post(`${servicePath('pushHost')}/account_device/sync_device_info/`, (call) => {
    phones.register(textField(call.body, 'token'), { device: call.body, account: viewerOf(exchange, call) });
    return {};
  });
  exchange.sockets.serve('/push-vendor', (socket, { token = '' }) => phones.connect(token, socket));

  exchange.report('phones', () => phones.list());
  /** Sends a message, `{account, title, body, data}`: `data` names a page of the app, and what it is opened with. */
  exchange.command('push', (body) => {
    const data = isRecord(body.data) ? body.data : {};
    const texts = Object.fromEntries(Object.entries(data).map(([name, value]) => [name, String(value)]));
    const message = { title: textField(body, 'title'), body: textField(body, 'body'), data: texts };
    return { phones: phones.send(exchange.accountFor(body), message) };
  });
};

function tellOfOrders(exchange: Exchange, phones: Phones): void {
  const told = new WeakSet<Order>();
  tradingOf(exchange).listeners.add({
    order(order) {
      const { userId, market, side, status, filled, bot } = order;
      if (bot || status !== 'closed' || filled === 0 || told.has(order)) return;
      told.add(order);
      const account = exchange.accounts.byId(userId);
      if (!account) return;
      phones.send(account, {
        title: 'Order filled',
        body: `${side === 'buy' ? 'Bought' : 'Sold'} ${market.lot.mul(filled)} ${market.base.code}.`,
        data: { page: 'HistoryOrder', position: BY_HAND },
      });
    },
    bot() {},
    balance() {},
  });
}
