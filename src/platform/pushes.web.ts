import type { PushKit, PushMessage, PushOptions } from './pushes';
import { messageIds as ids } from './testIds';
import { takesTestMessages, testToken } from './testMessages.web';
import { openTestWindow } from './testWindow.web';

export type { PushKit, PushMessage } from './pushes';

const RECONNECT = 1000;

/** Browsers get no messages. In the test build the sandbox sends them, and a window stands for the phone's notice. */
export async function startPushes({ testOrigin }: PushOptions): Promise<PushKit | undefined> {
  if (process.env.EXPO_PUBLIC_USE_BETA !== '1' || !takesTestMessages()) return undefined;
  const open = new Set<() => void>();
  let hear: (message: PushMessage) => void = () => {};
  let tap: (data: PushMessage['data']) => void = () => {};

  const show = async ({ words, data }: PushMessage) => {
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
    const socket = new WebSocket(`${testOrigin.replace(/^http/, 'ws')}/push-vendor?token=${testToken()}`);
    socket.onmessage = ({ data }) => {
      const { isLate, ...message } = JSON.parse(data);
      // It came while the app was closed: then the phone shows it by itself.
      if (isLate) void show(message);
      else hear(message);
    };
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
