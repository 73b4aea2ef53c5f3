/** For tests: takes the place of the runtime's WebSocket. The test plays the server and can read what was sent. */
export class TestSocket {
  static readonly CONNECTING = 0;
  static readonly OPEN = 1;
  static readonly CLOSED = 3;
  static all: TestSocket[] = [];

  static install(): void {
    TestSocket.all = [];
    Object.assign(globalThis, { WebSocket: TestSocket });
  }

  static get latest(): TestSocket {
    const socket = TestSocket.all.at(-1);
    if (!socket) throw new Error('Nobody has connected yet');
    return socket;
  }

  readyState = TestSocket.CONNECTING;
  readonly sent: { action: string; channel: string; data: unknown }[] = [];
  onopen?: (event: object) => void;
  onmessage?: (event: { data: string }) => void;
  onclose?: (event: { code: number; reason: string }) => void;

  constructor(readonly url: string) {
    TestSocket.all.push(this);
  }

  send(text: string): void {
    this.sent.push(JSON.parse(text));
  }

  /** Closes the connection. As with a real one, the event comes later: `end` sends it. */
  close(): void {
    this.readyState = TestSocket.CLOSED;
  }

  accept(): void {
    this.readyState = TestSocket.OPEN;
    this.onopen?.({});
  }

  push(channel: string, data: unknown): void {
    this.pushText(JSON.stringify({ channel, data }));
  }

  pushText(data: string): void {
    this.onmessage?.({ data });
  }

  end(code = 1006): void {
    this.readyState = TestSocket.CLOSED;
    this.onclose?.({ code, reason: '' });
  }

  /** Data of the last subscription to a channel. */
  subscribed(channel: string): unknown {
    return this.sent.findLast((frame) => frame.action === 'subscribe' && frame.channel === channel)?.data;
  }
}
