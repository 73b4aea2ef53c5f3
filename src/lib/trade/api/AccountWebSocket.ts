import { filter, map, type Observable, of, Subject, switchMap } from 'rxjs';
import { getTradeDependencyInstance, hosts } from '@/lib/common/dependency';
import { isRecord } from '@/lib/common/isRecord';
import { LiveSocket } from '@/lib/common/LiveSocket';
import { withQuery } from '@/lib/common/ObservableUtils';
import { renewRefused } from '@/lib/common/refusedTokens';
import { ACCESS_REFUSED } from '@/lib/common/wireRefusals';
import type { SpotOrderSource } from '../orderModel/spotOrders';
import { type DWRecord, readWalletPush } from '../walletRecords';
import { DataType } from '../wireAccountChannels';
import type { WireWalletPush } from '../wireFunds';
import type { WireBotRecord } from '../wireRecords';

export interface AccountFrame {
  channel: string;
  data: unknown;
}

interface AccountSocketOptions {
  /** Called each time the connection has opened or ended. */
  stateCallback?: (isOpen: boolean, message: string) => void;
}

const recordIn = (data: unknown): object | undefined => (isRecord(data) ? data : undefined);

/** Readers of the channels whose data the app converts. Data of other channels is handed on as it comes. */
const READERS: Partial<Record<string, (data: unknown) => unknown>> = {
  [DataType.exchangeOrder]: recordIn,
  [DataType.botOrder]: recordIn,
  [DataType.zorvik_wallet]: (data) => readWalletPush(data as WireWalletPush),
};

/** Live events of the signed-in user. Subscribing opens no connection, and subscribers outlive the connections. */
export class AccountWebSocket {
  private readonly frames = new Subject<AccountFrame>();
  private readonly payloads = new Subject<AccountFrame>();
  private readonly opened = new Subject<void>();
  private wanted: { exchange?: string; channel?: string } = {};
  private token = '';

  private readonly socket = new LiveSocket({
    name: 'account',
    url: (turnedAway) => this.url(turnedAway),
    onOpen: () => {
      this.options.stateCallback?.(true, '');
      this.opened.next();
    },
    onClose: (reason) => this.options.stateCallback?.(false, reason),
    onFrame: (channel, data) => {
      this.frames.next({ channel, data });
      const read = READERS[channel];
      const payload = read ? read(data) : data;
      if (payload !== undefined) this.payloads.next({ channel, data: payload });
    },
  });

  constructor(private readonly options: AccountSocketOptions = {}) {}

  /** Connects as the user who is signed in now, and stays connected until `close`. */
  open(exchange?: string, channel?: string): void {
    this.wanted = { exchange, channel };
    this.socket.close();
    this.socket.open();
  }

  close(): void {
    this.socket.close();
  }

  /** Emits at each new connection: events from before it were missed. */
  getOpenObservable = (): Observable<void> => this.opened.asObservable();

  /**
   * Changes of the user's orders and bots: records with all fields or some, even without their type. Only together with
   * the known record do they say how an order stands: `liveOrders` merges the two.
   */
  getExchangeOrderObservable = () => this.of<Partial<SpotOrderSource>>(DataType.exchangeOrder);
  getBotOrderObservable = () => this.of<Partial<WireBotRecord>>(DataType.botOrder);
  getDWObservable = () => this.of<DWRecord>(DataType.zorvik_wallet);
  getAnnouncementObservable = () => this.of(DataType.announcement);
  getTriggersObservable = () => this.of(DataType.zorvik_trigger);
  getOnlineNotifyObservable = () => this.of(DataType.zorvik_online_notify);
  getKelvoBalanceObservable = () => this.of(DataType.kelvo_balance);
  getKelvoTransactionObservable = () => this.of(DataType.kelvo_transaction);
  getLeverageChangeObservable = () => this.of(DataType.leverage);
  /** Every message of the connection, exactly as received. */
  getAllDataObservable = (): Observable<AccountFrame> => this.frames.asObservable();

  private of<T = unknown>(channel: DataType): Observable<T> {
    return this.payloads.pipe(
      filter((payload) => payload.channel === channel),
      map(({ data }) => data as T),
    );
  }

  private url(turnedAway: number): Observable<string> {
    // The service may have closed the connection because it refused the token: a new token is asked for. When the
    // service turns that away as well, the token isn't the reason.
    const renewed = turnedAway === 1 ? renewRefused(ACCESS_REFUSED, this.token) : of(undefined);
    return renewed.pipe(
      switchMap(() => getTradeDependencyInstance().getAccessToken()),
      map((token) => {
        if (!token) throw new Error('Nobody is signed in');
        this.token = token;
        return withQuery(`${hosts().accountWebSocketHost}/user`, { tk: token, ...this.wanted });
      }),
    );
  }
}
