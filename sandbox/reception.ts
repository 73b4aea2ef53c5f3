/*
 * Takes each request from arrival to answer. Commands under `/sandbox/` are answered at once,
 * outside the faults and the record of calls. Other requests wait for the clock's `arrival`, take
 * a fault if one is due, and then get a file of the app, a service's answer, a page of the site or
 * a 404. The kind of fault decides whether the work is done at all and whether its answer reaches
 * the caller.
 */
import type { ServerResponse } from 'node:http';
import { type Answer, answerCall, envelope, jsonAnswer } from './answer';
import { CommandRefused, type Exchange } from './exchange';
import { type Effect, Faults } from './faults';
import { isRecord, UnfitField } from './fields';
import { pack } from './packing';
import { type ReceivedRequest, readJson } from './receive';
import type { Router } from './router';
import { answerFromApp } from './webApp';
import { answerFromSite } from './webSite';

interface ReceivedCall {
  readonly method: string;
  readonly path: string;
  readonly time: number;
  /** Code of the answer; null until there is one. */
  code: number | null;
}

const COMMANDS = '/sandbox/';

/** Brings each request to the command, the service or the file that answers it, and plays the faults. */
export class Reception {
  readonly faults = new Faults();
  /**
   * Replaced at a reset, not emptied, so the report must read the field anew at each call.
   */
  private received: ReceivedCall[] = [];

  constructor(
    private readonly exchange: Exchange,
    private readonly router: Router,
    private readonly app: { dir?: string; port?: number } = {},
  ) {
    exchange.report('requests', () => this.received);
    exchange.onReset(() => {
      this.faults.clear();
      this.received = [];
    });
  }

  async respond(request: ReceivedRequest, response: ServerResponse): Promise<void> {
    const { method, path, headers } = request;
    // Returns before a fault is taken, so commands neither suffer faults nor use them up.
    if (path.startsWith(COMMANDS)) return send(response, await this.answerCommand(request));
    const sendPacked = async (answer: Answer) => send(response, await pack(answer, headers['accept-encoding']));

    await this.exchange.clock.arrival;
    const fault = this.faults.take(method, path);
    const file = await this.findFile(request);
    // Files without a fault don't enter the record of calls. With a fault, a file goes the same
    // way as a service's answer.
    if (file && !fault) return sendPacked(file);

    // A late request waits before it is carried out or recorded; a `delay` further down waits when
    // the work is already done.
    if (fault?.kind === 'late') await new Promise((resolve) => setTimeout(resolve, fault.ms));
    const call: ReceivedCall = { method, path, time: this.exchange.clock.now(), code: null };
    // Recorded before the work starts, so a report can show a call that is still open. The code is
    // filled in on the same object later.
    this.received.push(call);
    // The order matters: the service runs only if neither a fault nor a file has given an answer.
    const carriedOut = instead(fault) ?? file ?? (await this.answerService(request));
    // The service has been carried out by now and only its answer is replaced, so a caller who
    // tries again meets the changed state.
    const answer = fault?.kind === 'timeOut' ? timeOut(fault) : carriedOut;
    call.code = answer.code;
    if (fault?.kind === 'lose') return breakOff(response, answer);
    if (fault?.kind === 'delay') await new Promise((resolve) => setTimeout(resolve, fault.ms));
    return sendPacked(answer);
  }

  private async answerCommand({ method, path, text }: ReceivedRequest): Promise<Answer> {
    // `/sandbox/bots` gives the name `bots`. A name can stand for both a report and a command, as
    // the method tells them apart.
    const name = path.slice(COMMANDS.length);
    const report = method === 'GET' ? this.exchange.reports.get(name) : undefined;
    if (report) return jsonAnswer(report());
    const command = method === 'POST' ? this.exchange.commands.get(name) : undefined;
    const body = readJson(text);
    if (!command) {
      const { commands, reports } = this.exchange;
      const known = `POST ${[...commands.keys()].sort().join(', ')}; GET ${[...reports.keys()].sort().join(', ')}`;
      return jsonAnswer({ message: `There is no command ${method} ${path}. There are ${known}` }, 400);
    }
    // An empty body has become an empty record and passes. Unreadable JSON is `undefined` and is
    // refused here, as are lists.
    if (!isRecord(body)) return jsonAnswer({ message: 'The body must be a JSON record' }, 400);
    try {
      return jsonAnswer(await command(body));
    } catch (error) {
      // Only these two errors speak of the request itself; others are thrown on to the caller of
      // `respond`.
      if (!(error instanceof UnfitField || error instanceof CommandRefused)) throw error;
      return jsonAnswer({ message: error.message }, 400);
    }
  }

  private async findFile(request: ReceivedRequest): Promise<Answer | undefined> {
    const { method, path } = request;
    // A service's route goes before a file with the same path.
    if (!this.app.dir || method !== 'GET' || this.router.find(method, path)) return undefined;
    return answerFromApp(this.app.dir, request);
  }

  private async answerService(request: ReceivedRequest): Promise<Answer> {
    const { method, path } = request;
    // Routes come first, then the pages of the site; what neither knows gets a 404 that names the
    // method and path.
    const route = this.router.find(method, path);
    if (route) return answerCall(this.exchange, request, route);
    const page = answerFromSite(request, this.app.port);
    if (page) return page;
    return envelope(404, `The sandbox does not answer ${method} ${path}`, null, 404);
  }
}

/** Answer of a fault that keeps the call from being carried out. */
function instead(fault: Effect | undefined): Answer | undefined {
  if (fault?.kind === 'refuse') return envelope(fault.code, fault.message, fault.data);
  if (fault?.kind === 'status') return envelope(fault.status, 'The service is out of order', null, fault.status);
  return undefined;
}

const timeOut = ({ code, status }: { code: number; status: number }): Answer =>
  envelope(code, 'request_time_out', null, status);

export function send(response: ServerResponse, { status, headers, body }: Answer): void {
  // The length counts bytes, not characters: "é" is one character but two bytes in UTF-8.
  response.writeHead(status, { ...headers, 'content-length': Buffer.byteLength(body) }).end(body);
}

/** Sends the head of an answer and breaks off: the caller learns that there was an answer, but not what it said. */
function breakOff(response: ServerResponse, { status, headers, body }: Answer): void {
  // Promises the full length but sends no body. The head must be flushed, because Node.js
  // otherwise holds it back until the body begins.
  response.writeHead(status, { ...headers, 'content-length': Buffer.byteLength(body) }).flushHeaders();
  response.socket?.end();
}
