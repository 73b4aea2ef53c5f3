import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';

/** Talks to one new connection. `query` is that of the address it was opened with. */
export type SocketService = (socket: WebSocket, query: Readonly<Record<string, string>>) => void;

export class Sockets {
  private readonly services = new Map<string, SocketService>();
  private readonly server = new WebSocketServer({ noServer: true });
  /** Whether anybody gets a new connection. */
  isOpen = true;

  serve(path: string, service: SocketService): void {
    this.services.set(path, service);
  }

  upgrade(request: IncomingMessage, socket: Duplex, head: Buffer): void {
    const url = new URL(request.url ?? '/', 'ws://sandbox');
    const service = this.services.get(url.pathname);
    if (!service || !this.isOpen) {
      socket.end('HTTP/1.1 404 Not Found\r\n\r\n');
      return;
    }
    this.server.handleUpgrade(request, socket, head, (opened) => {
      // A connection that breaks is closed by itself; without a listener the error would end the process.
      opened.on('error', () => {});
      service(opened, Object.fromEntries(url.searchParams));
    });
  }

  /** Ends all connections without a closing word, as a lost network does. */
  cut(): void {
    for (const socket of this.server.clients) socket.terminate();
  }
}
