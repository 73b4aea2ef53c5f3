import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { jsonAnswer } from './answer';
import { addCommands, resetExchange } from './commands';
import { Exchange, type ExchangeOptions } from './exchange';
import { type ReceivedRequest, receive } from './receive';
import { Reception, send } from './reception';
import { Router } from './router';
import { services } from './services';

export interface SandboxOptions extends ExchangeOptions {
  /** Port to listen on. 0, the default, takes any free one. */
  port?: number;
  /** Whether other devices in the network can connect. */
  lan?: boolean;
  /** Folder of an exported web app, to be served at the same origin. */
  appDir?: string;
  /** Port of the app when something else serves it. */
  appPort?: number;
}

export interface Sandbox {
  readonly url: string;
  readonly port: number;
  close(): Promise<void>;
}

const ALLOWED_HEADERS =
  'Authorization, Trade-Token, Timestamp, Signature, Cache-Control, Content-Type, Content-MD5, BCC-Authorization';

export async function startSandbox({
  port = 0,
  lan,
  appDir,
  appPort,
  ...options
}: SandboxOptions = {}): Promise<Sandbox> {
  const exchange = new Exchange(options);
  const router = new Router();
  for (const service of services) service(router, exchange);
  const reception = new Reception(exchange, router, { dir: appDir, port: appPort });
  addCommands(exchange, reception.faults);

  const server = createServer(async (incoming, response) => {
    try {
      const request = await receive(incoming);
      allowLocalPages(request, response);
      if (request.method === 'OPTIONS') response.writeHead(204).end();
      else await reception.respond(request, response);
    } catch (error) {
      console.error(`${incoming.method} ${incoming.url} failed in the sandbox:`, error);
      send(response, jsonAnswer({ message: String(error) }, 500));
    }
  });
  // On a busy machine a test may come back to its connection late; closing it under a request would look like a fault.
  server.keepAliveTimeout = 120_000;
  server.on('upgrade', (request, socket, head) => exchange.sockets.upgrade(request, socket, head));

  await new Promise<void>((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      reject(error.code === 'EADDRINUSE' ? new Error(`Port ${port} is taken: choose another one.`) : error);
    });
    server.listen(port, lan ? '0.0.0.0' : '127.0.0.1', resolve);
  });
  resetExchange(exchange);

  const address = server.address() as AddressInfo;
  return {
    url: `http://127.0.0.1:${address.port}`,
    port: address.port,
    close: () =>
      new Promise((resolve) => {
        // A connection that is only now being made would outlive the others.
        exchange.sockets.isOpen = false;
        exchange.sockets.cut();
        exchange.clock.reset();
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

/** Allows calls from pages on this machine, and on the host by which a phone reaches it, on whatever port. */
function allowLocalPages({ headers }: ReceivedRequest, response: ServerResponse): void {
  const { origin = '', host = '' } = headers;
  const page = URL.canParse(origin) ? new URL(origin).hostname : '';
  if (!page || !['localhost', '127.0.0.1', '[::1]', new URL(`http://${host}`).hostname].includes(page)) return;
  response.setHeader('access-control-allow-origin', origin);
  response.setHeader('access-control-allow-headers', ALLOWED_HEADERS);
  response.setHeader('access-control-allow-methods', 'GET, POST, PUT, PATCH, DELETE');
  response.setHeader('access-control-max-age', '600');
  response.setHeader('vary', 'Origin');
}
