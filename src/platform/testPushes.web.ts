/*
 * Joins a WebSocket to the callbacks that the app registers through the returned kit. The socket
 * opens only with `onTap`, so `onMessage` should be registered by then: until it is, messages that
 * aren't late go to an empty callback.
 */
import type { PushKit, PushMessage } from './pushes';
import { messageIds as ids } from './testIds';
import { testToken } from './testMessages.web';
import { openTestWindow } from './testWindow.web';

const RECONNECT = 1000;

/**
 * Plays a phone's messages in the test build: the sandbox exchange sends them, and a window stands for the phone's
 * notice.
 */
export function startTestPushes(testOrigin: string): PushKit {
  // Closers of the windows still open, so that `clear` can remove them together.
  const open = new Set<() => void>();
  let hear: (message: PushMessage) => void = () => {};
  let tap: (data: PushMessage['data']) => void = () => {};

  const show = async ({ words, data }: PushMessage) => {
    // May name `close` before its declaration, since it runs only once the window is there.
    const leave = () => {
      close();
      open.delete(close);
    };
    const close = openTestWindow({
      testId: ids.window,
      name: words?.title ?? '',
      text: `${words?.title}: ${words?.body}`,
      choices: [
        {
          label: 'Open',
          testId: ids.open,
          onPress: () => {
            leave();
            tap(data);
          },
        },
        { label: 'Not now', testId: ids.leave, onPress: leave },
      ],
      onCancel: leave,
    });
    open.add(close);
  };
  const connect = () => {
    // Replacing the first four letters turns http into ws and https into wss.
    const socket = new WebSocket(`${testOrigin.replace(/^http/, 'ws')}/push-vendor?token=${testToken()}`);
    socket.onmessage = ({ data }) => {
      const { isLate, ...message } = JSON.parse(data);
      // The message arrived while the app was closed: a phone would show it by itself.
      if (isLate) void show(message);
      else hear(message);
    };
    // A failed attempt to connect also ends in a close event, so the attempts go on every second
    // or so.
    socket.onclose = () => setTimeout(connect, RECONNECT);
  };

  return {
    allow: async () => {},
    getToken: async () => testToken(),
    onToken: () => {},
    onMessage: (react) => {
      hear = react;
      return () => {};
    },
    show,
    onTap: (react) => {
      tap = react;
      connect();
      return () => {};
    },
    clearBadge: () => {},
    clear: () => {
      for (const close of open) close();
      open.clear();
    },
  };
}
