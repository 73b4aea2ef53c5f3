/*
 * Runs Sockets behind a real HTTP server and a real client, to check routing by path, the query
 * handed over and the abrupt end.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { WebSocket } from 'ws';
import { Sockets } from './sockets';

/**
 * The close code a client reports when no close frame arrived.
 */
const ENDED_WITHOUT_A_WORD = 1006;

test('a connection reaches its service with its query, until it is cut', async () => {
  const sockets = new Sockets();
  sockets.serve('/user', (socket, { tk }) => socket.send(`hello ${tk}`));
  const server = createServer();
  server.on('upgrade', (request, socket, head) => sockets.upgrade(request, socket, head));
  // Port 0 lets the system pick a free one.
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const { port } = server.address() as AddressInfo;

  const client = new WebSocket(`ws://127.0.0.1:${port}/user?tk=ann`);
  // Listens before the cut, so the event can't be missed.
  const closed = new Promise((resolve) => client.on('close', resolve));
  expect(await new Promise((resolve) => client.on('message', (data) => resolve(String(data))))).toBe('hello ann');
  sockets.cut();
  expect(await closed).toBe(ENDED_WITHOUT_A_WORD);
  server.close();
});
