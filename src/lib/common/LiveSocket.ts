import { BehaviorSubject, defer, first, map, type Observable, type Subscription } from 'rxjs';
import { getTradeDependencyInstance, LogLevel } from './dependency';
import { describeFailure } from './failure';
import { Heartbeat, inBackground } from './Heartbeat';
import { isRecord } from './isRecord';
import { retryWait } from './requestWithRetry';

export interface LiveSocketOptions {
  /** Name of the connection in logs and reports. */
  name: 'quotation' | 'account';
  /**
   * Address, asked for anew at each connection: hosts and tokens change. The address may hold a token, so it is never
   * logged. `turnedAway` counts how many connections in a row have opened and ended without having worked.
   */
  url: (turnedAway: number) => Observable<string>;
  onFrame: (channel: string, data: unknown) => void;
  onOpen?: () => void;
  /** Called after each end of a connection, wanted or not, and after each connection that failed to open. */
  onClose?: (reason: string) => void;
}

const RECONNECT_WAIT = 100;
/**
 * Shortest life of a connection that has worked (ms). A service that refuses the token may accept the connection and say
 * so before it closes.
 */
const SHORTEST_LIFE = 1000;
/** Longest time for opening a connection. In a network that swallows everything, failing would take minutes. */
const LONGEST_CONNECTING = 10_000;

function readFrame(text: unknown): { channel: string; data?: unknown } | undefined {
  try {
    const frame: unknown = JSON.parse(String(text));
    return isRecord(frame) && typeof frame.channel === 'string'
      ? { channel: frame.channel, data: frame.data }
      : undefined;
  } catch {
    return undefined;
  }
}

/** Opens a websocket. The runtime's own error would name the whole address, which may hold a token. */
function openSocket(url: string): WebSocket {
  try {
    return new WebSocket(url);
  } catch {
    throw new Error('the address is no websocket address');
  }
}

/**
 * A websocket that stays connected from `open` to `close`, whatever happens to the network between them. Every message
 * has a channel and its data.
 */
export class LiveSocket {
  /** Whether the other end has sent something: an open connection alone proves nothing. */
  readonly isHeard = new BehaviorSubject(false);
  /** Time of the last message by this device's clock; 0 before the first one. */
  lastHeard = 0;
  private isWanted = false;
  private socket: WebSocket | undefined;
  private connecting: Subscription | undefined;
  /** Timer that gives up on a connection that doesn't open, or starts the next one. */
  private timer: ReturnType<typeof setTimeout> | undefined;
  private failedTries = 0;
  private turnedAway = 0;
  private openedAt = 0;
  /** Whether the last connection that was heard ended within `SHORTEST_LIFE`. */
  private wasShort = false;
  private readonly heartbeat = new Heartbeat(
    (time) => this.send('ping', { client_ts: time }, 'heartbeat'),
    () => {
      getTradeDependencyInstance().report(`${this.options.name}_heartbeat_stopped`);
      this.onEnd('no answer to pings');
    },
  );

  constructor(private readonly options: LiveSocketOptions) {}

  get isOpen(): boolean {
    return this.socket?.readyState === WebSocket.OPEN;
  }

  open(): void {
    if (this.isWanted) return;
    this.isWanted = true;
    this.failedTries = 0;
    this.turnedAway = 0;
    this.wasShort = false;
    this.connect();
  }

  close(): void {
    if (!this.isWanted) return;
    this.isWanted = false;
    this.onEnd('no longer wanted');
  }

  /**
   * Sends a message; nothing while there is no connection. Subscriptions that still count are sent again in `onOpen`.
   */
  send(channel: string, data: unknown, action = 'subscribe'): void {
    if (this.isOpen) this.socket?.send(JSON.stringify({ action, channel, data }));
  }

  private connect(): void {
    this.later(LONGEST_CONNECTING, () => this.onEnd('no connection in time'));
    this.connecting = defer(() => this.options.url(this.turnedAway))
      .pipe(first(), map(openSocket))
      .subscribe({ next: (socket) => this.attach(socket), error: (error) => this.onEnd(describeFailure(error)) });
  }

  private attach(socket: WebSocket): void {
    this.socket = socket;
    // Events of a connection come late: another connection may have taken its place.
    const whileCurrent =
      <E>(handle: (event: E) => void) =>
      (event: E) => {
        if (this.socket === socket) handle(event);
      };
    socket.onopen = whileCurrent(() => {
      clearTimeout(this.timer);
      this.log('open');
      this.turnedAway += 1;
      this.openedAt = Date.now();
      this.options.onOpen?.();
      this.heartbeat.start();
    });
    socket.onmessage = whileCurrent(({ data }: MessageEvent) => this.receive(data));
    socket.onclose = whileCurrent(({ code, reason }: CloseEvent) => this.onEnd(`code ${code} ${reason}`.trim()));
  }

  private receive(text: unknown): void {
    const frame = readFrame(text);
    if (!frame) {
      this.log('frame skipped: it is no JSON text of a channel', LogLevel.LEVEL_ERROR);
      return;
    }
    const { channel, data } = frame;
    this.lastHeard = Date.now();
    if (!this.isHeard.value) this.isHeard.next(true);
    try {
      if (channel !== 'pong') this.options.onFrame(channel, data);
      else if (isRecord(data)) this.heartbeat.answer(Number(data.client_ts));
    } catch (error) {
      // A message that can't be handled is skipped, and the connection goes on.
      this.log(`frame "${channel}" skipped: ${describeFailure(error)}`, LogLevel.LEVEL_ERROR);
    }
  }

  private onEnd(reason: string): void {
    const { socket } = this;
    this.socket = undefined;
    this.connecting?.unsubscribe();
    clearTimeout(this.timer);
    this.heartbeat.stop();
    socket?.close();
    this.log(`closed: ${reason}`);
    this.failedTries += 1;
    if (this.isHeard.value) {
      const isShort = Date.now() - this.openedAt < SHORTEST_LIFE;
      // A single short connection can be the network's fault, a second one in a row counts as turned away.
      if (!isShort || !this.wasShort) {
        this.failedTries = 0;
        this.turnedAway = 0;
      }
      this.wasShort = isShort;
      this.isHeard.next(false);
    }
    this.options.onClose?.(reason);
    // The wait is short after a connection that had worked, and grows with each failed try.
    const wait = this.failedTries === 0 ? RECONNECT_WAIT : retryWait(this.failedTries);
    if (this.isWanted) this.later(wait, () => this.connect());
  }

  private later(wait: number, run: () => void): void {
    clearTimeout(this.timer);
    this.timer = inBackground(setTimeout(run, wait));
  }

  private log(message: string, level: LogLevel = LogLevel.LEVEL_INFO): void {
    getTradeDependencyInstance().log(level, this.options.name, `websocket ${message}`);
  }
}
