/*
 * Puts `LiveSocket` through lost, silent and refused connections, with fake timers and
 * `TestSocket` in place of the network. `open` starts a socket, a test plays the server through
 * `TestSocket.latest`, and `connectionsAfter` moves the clock and counts the sockets made so far,
 * so a growing count means a new connection. The clock and the test sockets must be installed
 * before `open` runs, which `beforeEach` sees to.
 */
import { defer, of, throwError } from 'rxjs';
import { LiveSocket } from './LiveSocket';
import { installTestDependency } from './testing';
import { TestSocket } from './testSockets';

const frames: unknown[] = [];
let socket: LiveSocket;

const open = (url = () => of('wss://stream')) => {
  socket = new LiveSocket({
    name: 'quotation',
    url,
    onOpen: () => socket.send('greeting', []),
    onFrame: (channel, data) => {
      if (data === 'broken') throw new Error('no such price');
      frames.push([channel, data]);
    },
  });
  socket.open();
  return socket;
};

beforeEach(() => {
  jest.useFakeTimers();
  installTestDependency();
  TestSocket.install();
  frames.length = 0;
});
afterEach(() => {
  socket.close();
  jest.useRealTimers();
});

const connectionsAfter = (ms: number) => {
  jest.advanceTimersByTime(ms);
  return TestSocket.all.length;
};

test('a frame that no one can read or handle costs nothing but itself', () => {
  open();
  TestSocket.latest.accept();
  // The first two aren't JSON; the others are, but name no channel.
  for (const text of ['<html>', '', 'null', '[]', '{"data":1}']) TestSocket.latest.pushText(text);
  TestSocket.latest.push('prices', 'broken');
  TestSocket.latest.push('prices', 'good');
  expect(frames).toEqual([['prices', 'good']]);
  expect(connectionsAfter(5000)).toBe(1);
});

test('a connection that had worked is replaced at once, and the new one hears again what counts', () => {
  open();
  TestSocket.latest.accept();
  TestSocket.latest.push('prices', 1);
  TestSocket.latest.end();
  // A frame had come before the end, so the new connection is made after 100 ms, not 1,000.
  expect(connectionsAfter(99)).toBe(1);
  expect(connectionsAfter(1)).toBe(2);
  TestSocket.latest.accept();
  expect(TestSocket.latest.subscribed('greeting')).toEqual([]);
});

test('without a network the tries grow rarer, and one closed connection causes one try', () => {
  open();
  for (const wait of [1000, 2000, 3000]) {
    const before = TestSocket.all.length;
    TestSocket.latest.end();
    // A second notice for the same connection must not set a second timer, or two sockets would
    // follow.
    TestSocket.latest.end();
    expect(connectionsAfter(wait - 1)).toBe(before);
    expect(connectionsAfter(1)).toBe(before + 1);
  }
});

test('a server that accepts and closes without a word is not asked ten times a second', () => {
  open();
  TestSocket.latest.accept();
  // This connection opened but brought no frame, so the wait of 100 ms doesn't apply.
  TestSocket.latest.end(4001);
  expect(connectionsAfter(999)).toBe(1);
});

test('a server that says a word and closes is soon asked ever more rarely, until a connection lasts', () => {
  open();
  // Each number is how long, in ms, a connection lives after its frame. The waits grow from 100 to
  // 1,000 and 2,000; the life of 1,000 ms brings them back to 100, and the short life after it
  // starts the row anew.
  const waits = [0, 0, 0, 1000, 0].map((life) => {
    TestSocket.latest.accept();
    TestSocket.latest.push('error', 'token expired');
    jest.advanceTimersByTime(life);
    TestSocket.latest.end(4001);
    const before = TestSocket.all.length;
    const endedAt = Date.now();
    while (TestSocket.all.length === before) jest.advanceTimersByTime(100);
    return Date.now() - endedAt;
  });
  expect(waits).toEqual([100, 1000, 2000, 100, 100]);
});

test('the late notice of a closed connection leaves the one after it alone', () => {
  open();
  const first = TestSocket.latest;
  first.accept();
  socket.close();
  socket.open();
  TestSocket.latest.accept();
  first.end();
  // 9,000 ms stay below the 9.5 seconds after which silence itself would cause a new connection.
  expect(connectionsAfter(9000)).toBe(2);
  expect(socket.isOpen).toBe(true);
});

test('a silent server is left after 9.5 seconds, an answering one never', () => {
  open();
  TestSocket.latest.accept();
  const silent = TestSocket.latest;
  expect(connectionsAfter(9000)).toBe(1);
  expect(silent.sent.filter(({ action }) => action === 'heartbeat')).toHaveLength(10);
  // With one check a second, the silence is noticed at 10,000 ms, and the new socket has until
  // 11,100 to appear.
  expect(connectionsAfter(2100)).toBe(2);

  TestSocket.latest.accept();
  for (let second = 0; second < 60; second += 1) {
    const ping = TestSocket.latest.sent.findLast(({ action }) => action === 'heartbeat');
    TestSocket.latest.push('pong', ping?.data);
    jest.advanceTimersByTime(1000);
  }
  expect(TestSocket.all).toHaveLength(2);
  // Once answered, pings go out every ten seconds, about seven in this minute instead of one each
  // second.
  expect(TestSocket.latest.sent.filter(({ action }) => action === 'heartbeat').length).toBeLessThan(10);
});

test('an address that can not be had yet is asked for again', () => {
  let tries = 0;
  // Two failures, then an address: waits of 1,000 and 2,000 ms put the first socket at 3,000.
  open(() => defer(() => (++tries < 3 ? throwError(() => new Error('no token')) : of('wss://stream'))));
  expect(connectionsAfter(2999)).toBe(0);
  expect(connectionsAfter(1)).toBe(1);
});

test('a connection that neither opens nor fails is given up', () => {
  open();
  expect(connectionsAfter(9999)).toBe(1);
  expect(connectionsAfter(1001)).toBe(2);
  TestSocket.latest.accept();
  expect(connectionsAfter(9000)).toBe(2);
});

test('an address that the runtime refuses is not logged: it may hold a token', () => {
  const log = jest.fn();
  installTestDependency({ log });
  Object.assign(globalThis, {
    // A `function`, because an arrow function can't be called with `new`.
    WebSocket: function refuse(url: string) {
      throw new SyntaxError(`The URL '${url}' is invalid`);
    },
  });
  open(() => of('nowhere?tk=secret'));
  expect(log).toHaveBeenCalled();
  expect(JSON.stringify(log.mock.calls)).not.toContain('secret');
});
