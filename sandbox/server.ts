import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type Answer, answerCall, envelope, jsonAnswer } from './answer';
import { addCommands, resetExchange } from './commands';
import { CommandRefused, Exchange, type ExchangeOptions } from './exchange';
import { Faults } from './faults';
import { isRecord, UnfitField } from './fields';
import { type ReceivedRequest, readJson, receive } from './receive';
import { Router } from './router';
import { services } from './services';
import { answerFromApp } from './webApp';

export interface SandboxOptions extends ExchangeOptions {
  /** 0, the default, takes any free port. */
  port?: number;
  /** Lets other devices in the network in. */
  lan?: boolean;
  /** Folder of an exported web app, to be served at the same origin. */
  appDir?: string;
}

export interface Sandbox {
  readonly url: string;
  readonly port: number;
  close(): Promise<void>;
}

interface ReceivedCall {
  readonly method: string;
  readonly path: string;
  readonly time: number;
  /** Null until the answer is sent. */
  code: number | null;
}

const COMMANDS = '/sandbox/';
const ALLOWED_HEADERS = 'Authorization, Trade-Token, Timestamp, Signature, Cache-Control, Content-Type';

export async function startSandbox({ port = 0, lan, appDir, ...options }: SandboxOptions = {}): Promise<Sandbox> {
  const exchange = new Exchange(options);
  const router = new Router();
  const faults = new Faults();
  let received: ReceivedCall[] = [];

  for (const service of services) service(router, exchange);
  addCommands(exchange, faults);
  exchange.onReset(() => {
    faults.clear();
    received = [];
  });
  resetExchange(exchange);

  async function answerCommand({ method, path, text }: ReceivedRequest): Promise<Answer> {
    const name = path.slice(COMMANDS.length);
    if (method === 'GET' && name === 'requests') return jsonAnswer(received);
    const command = method === 'POST' ? exchange.commands.get(name) : undefined;
    const body = readJson(text);
    if (!command) return jsonAnswer({ message: `There is no command ${method} ${path}` }, 400);
    if (!isRecord(body)) return jsonAnswer({ message: 'The body must be a JSON record' }, 400);
    try {
      return jsonAnswer(await command(body));
    } catch (error) {
      if (!(error instanceof UnfitField || error instanceof CommandRefused)) throw error;
      return jsonAnswer({ message: error.message }, 400);
    }
  }

  async function answerService(request: ReceivedRequest): Promise<Answer> {
    const { method, path } = request;
    const route = router.find(method, path);
    if (route) return answerCall(exchange, request, route);
    return envelope(404, `The sandbox does not answer ${method} ${path} yet`, null, 404);
  }

  async function respond(request: ReceivedRequest, response: ServerResponse): Promise<void> {
    const { method, path } = request;
    if (path.startsWith(COMMANDS)) return send(response, await answerCommand(request));

    const fault = faults.take(method, path);
    const isFile = appDir !== undefined && method === 'GET' && !router.find(method, path);
    const fromApp = isFile ? await answerFromApp(appDir, request) : undefined;
    if (fromApp && !fault) return send(response, fromApp);

    const call: ReceivedCall = { method, path, time: exchange.clock.now(), code: null };
    received.push(call);
    if (fault?.kind === 'status') {
      call.code = fault.status;
      return send(response, envelope(fault.status, 'The service is out of order', null, fault.status));
    }
    if (fault?.kind === 'refuse') {
      call.code = fault.code;
      return send(response, envelope(fault.code, fault.message, fault.data));
    }
    const answer = fromApp ?? (await answerService(request));
    call.code = answer.code;
    if (fault?.kind === 'lose') return breakOff(response, answer);
    if (fault?.kind === 'delay') await new Promise((resolve) => setTimeout(resolve, fault.ms));
    send(response, answer);
  }

  const server = createServer(async (incoming, response) => {
    try {
      const request = await receive(incoming);
      allowLocalPages(request, response);
      if (request.method === 'OPTIONS') response.writeHead(204).end();
      else await respond(request, response);
    } catch (error) {
      console.error(`${incoming.method} ${incoming.url} failed in the sandbox:`, error);
      send(response, jsonAnswer({ message: String(error) }, 500));
    }
  });
  server.on('upgrade', (request, socket, head) => exchange.sockets.upgrade(request, socket, head));

  await new Promise<void>((resolve, reject) => {
    server.once('error', (error: NodeJS.ErrnoException) => {
      exchange.clock.reset();
      reject(error.code === 'EADDRINUSE' ? new Error(`Port ${port} is taken: choose another one.`) : error);
    });
    server.listen(port, lan ? '0.0.0.0' : '127.0.0.1', resolve);
  });
  const address = server.address() as AddressInfo;

  return {
    url: `http://127.0.0.1:${address.port}`,
    port: address.port,
    close: () =>
      new Promise((resolve) => {
        exchange.sockets.cut();
        exchange.clock.reset();
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

function send(response: ServerResponse, { status, headers, body }: Answer): void {
  response.writeHead(status, { ...headers, 'content-length': Buffer.byteLength(body) }).end(body);
}

/** The caller learns that there was an answer, not what it was. */
function breakOff(response: ServerResponse, { status, headers, body }: Answer): void {
  response.writeHead(status, { ...headers, 'content-length': Buffer.byteLength(body) }).flushHeaders();
  response.socket?.end();
}

/** Pages on this machine, and on the host by which a phone reaches it, on whatever port. */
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
