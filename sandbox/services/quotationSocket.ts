import type { WebSocket } from 'ws';
import { servicePath } from '@/lib/common/wireHosts';
import { SubscribeEventType } from '@/lib/quotation/wire';
import { isRecord } from '../fields';
import { readJson } from '../receive';
import type { Service } from '../service';
import { tradingOf } from '../trading/current';
import { STREAMS, type Stream } from '../trading/quotationStreams';

const PUSH_MS = 1000;

/** Websocket with market data: a first frame at each subscription, then every second what has changed. */
export const quotationSocket: Service = (_routes, exchange) => {
  exchange.sockets.serve(`${servicePath('webSocketHost')}/stream/v2`, (socket) => {
    const streams = new Map<string, Stream>();
    const push = (channel: string, stream: Stream) => {
      for (const data of stream()) send(socket, channel, data);
    };
    // This timer doesn't use the exchange's clock: moving that ahead by a day would send a day's frames.
    const timer = setInterval(() => {
      for (const [channel, stream] of streams) push(channel, stream);
    }, PUSH_MS);
    socket.on('close', () => clearInterval(timer));
    socket.on('message', (message) => {
      const frame = readJson(String(message));
      if (!isRecord(frame)) return;
      const { action, channel, data } = frame;
      if (action === 'heartbeat') send(socket, SubscribeEventType.pong, data);
      const open = typeof channel === 'string' && Array.isArray(data) ? STREAMS[channel] : undefined;
      if (action !== 'subscribe' || !open) return;
      // A subscription replaces the channel's earlier one; an empty one ends it.
      const stream = open(tradingOf(exchange), (data as unknown[]).filter(isRecord));
      streams.set(String(channel), stream);
      push(String(channel), stream);
    });
  });
};

function send(socket: WebSocket, channel: string, data: unknown): void {
  socket.send(JSON.stringify({ channel, data }));
}
