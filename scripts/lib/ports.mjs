import { createServer } from 'node:net';
import { Trouble } from './fail.mjs';

export function readPort(option, text) {
  const port = Number(text);
  if (Number.isInteger(port) && port > 0 && port < 65_536) return port;
  throw new Trouble(`--${option} wants a number from 1 to 65535, not "${text}".`);
}

const canListen = (port, host) =>
  new Promise((resolve) => {
    const server = createServer().once('error', (error) => resolve(error.code !== 'EADDRINUSE'));
    server.listen(port, host, () => server.close(() => resolve(true)));
  });

/**
 * Refuses a port that is taken at the local or at the open address: some systems let two programs share a port that
 * way.
 */
export async function needFreePort(option, port) {
  if ((await canListen(port, '127.0.0.1')) && (await canListen(port))) return;
  throw new Trouble(
    `Port ${port} is taken by another program: end that one, or choose another port with \`npm start -- --${option} ${port + 1}\`.`,
  );
}
