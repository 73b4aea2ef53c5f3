import { of } from 'rxjs';
import { hosts } from '../common/dependency';
import { LiveSocket } from '../common/LiveSocket';
import { FIndexWebsocket, MarkPriceWebSocket } from './FuturesWebSocket';
import { KlineWebSocket } from './KlineWebSocket';
import { OrderBookV2WebSocket } from './OrderBookV2WebSocket';
import { TickerWebsocket } from './TickerWebsocket';
import { TradesWebSocket } from './TradesWebSocket';
import { SubscribeEventType } from './wire';

/**
 * Time in the background after which the connection is closed, in milliseconds: a short look at a notification or
 * another app needs no new connection.
 */
const PAUSE_GRACE = 500;

/** Connection to the market data service. The whole app uses a single one, whatever its screens show. */
export class QuotationSocketMgr {
  /** Latest subscriptions of each channel. Every new connection sends them again. */
  private readonly subscriptions = new Map<SubscribeEventType, object[]>();
  private readonly tickers = new TickerWebsocket(this.subscriber(SubscribeEventType.ticker));
  private readonly orderBooks = new OrderBookV2WebSocket(this.subscriber(SubscribeEventType.odbGroup));
  private readonly trades = new TradesWebSocket(this.subscriber(SubscribeEventType.trade));
  private readonly klines = new KlineWebSocket(this.subscriber(SubscribeEventType.kline));
  private readonly markPrices = new MarkPriceWebSocket(this.subscriber(SubscribeEventType.markPrice));
  private readonly indexes = new FIndexWebsocket(this.subscriber(SubscribeEventType.fIndex));

  private readonly channels = [this.tickers, this.orderBooks, this.trades, this.klines, this.markPrices, this.indexes];

  private readonly handlers: Partial<Record<string, (list: never[]) => void>> = {
    [SubscribeEventType.ticker]: (list) => this.tickers.handleTickerData(list),
    [SubscribeEventType.odbGroup]: (list) => this.orderBooks.handleOrderBookData(list),
    [SubscribeEventType.trade]: (list) => this.trades.handleTradeData(list),
    [SubscribeEventType.kline]: (list) => this.klines.handleKlineData(list),
    [SubscribeEventType.markPrice]: (list) => this.markPrices.handleMarkPriceData(list),
    [SubscribeEventType.fIndex]: (list) => this.indexes.handleData(list),
  };

  private readonly socket = new LiveSocket({
    name: 'quotation',
    url: () => of(`${hosts().webSocketHost}/stream/v2`),
    onOpen: () => {
      for (const [channel, list] of this.subscriptions) this.socket.send(channel, list);
    },
    onFrame: (channel, data) => {
      const handle = this.handlers[channel];
      if (!handle || !Array.isArray(data)) throw new Error('unknown channel, or no list');
      handle(data as never[]);
    },
    onClose: () => {
      for (const channel of this.channels) channel.onDisconnected();
    },
  });

  /** Whether prices are arriving. While they aren't, the known prices are those of the time `lastHeard`. */
  readonly isHeard = this.socket.isHeard;

  private pausedAt = 0;
  private pauseTimer: ReturnType<typeof setTimeout> | undefined;

  constructor() {
    this.tickers.initTickerCache();
    this.socket.open();
  }

  get lastHeard(): number {
    return this.socket.lastHeard;
  }

  getTickerWebSocket = (): TickerWebsocket => this.tickers;
  getOrderBookV2WebSocket = (): OrderBookV2WebSocket => this.orderBooks;
  getTradesWebSocket = (): TradesWebSocket => this.trades;
  getKlineWebSocket = (): KlineWebSocket => this.klines;
  getMarkPriceWebSocket = (): MarkPriceWebSocket => this.markPrices;
  getFIndexWebSocket = (): FIndexWebsocket => this.indexes;

  /** Must be called when the app leaves the foreground (`paused`) and when it returns. */
  onAppStateChanged(paused: boolean): void {
    clearTimeout(this.pauseTimer);
    if (paused) {
      this.pausedAt = Date.now();
      this.tickers.onAppPause();
      this.pauseTimer = setTimeout(() => this.socket.close(), PAUSE_GRACE);
      return;
    }
    // A phone may have stopped the timer together with the app: after such a pause the connection is dead.
    if (Date.now() - this.pausedAt >= PAUSE_GRACE) this.socket.close();
    this.socket.open();
  }

  /** Connects at once, for users who don't want to wait for the next try. */
  reconnect(): void {
    this.socket.close();
    this.socket.open();
  }

  private subscriber(channel: SubscribeEventType): (list: object[]) => void {
    return (list) => {
      if (list.length > 0) this.subscriptions.set(channel, list);
      else this.subscriptions.delete(channel);
      this.socket.send(channel, list);
    };
  }
}

let shared: QuotationSocketMgr | undefined;

/** The app's only connection for market data, created at the first call. */
export function getGlobalQuotationSocketMgr(): QuotationSocketMgr {
  shared ??= new QuotationSocketMgr();
  return shared;
}
