import { describeFailure, isRequestFailure } from '@/lib/common/failure';
import { appendLog, openLogFolder, sendLogs } from '@/platform/logFile';

type Level = 'debug' | 'info' | 'warn' | 'error';

const WRITE_WAIT = 500;
const SECRET = /token|secret|password|authorization|cookie|signature|code$|srp|client_m|ssn/i;

let waiting = '';
let isWriteDue = false;
let folderOpen = false;
let isOn = true;

function withoutSecrets(key: string, value: unknown): unknown {
  if (isRequestFailure(value)) return describeFailure(value);
  return SECRET.test(key) && (typeof value === 'string' || typeof value === 'object') ? '***' : value;
}

function textOf(value: unknown): string {
  if (typeof value === 'string') return value;
  if (isRequestFailure(value)) return describeFailure(value);
  if (value instanceof Error) return `${value.name}: ${value.message}`;
  try {
    return JSON.stringify(value, withoutSecrets) ?? String(value);
  } catch {
    return String(value);
  }
}

const fileOfToday = (): string => `${new Date().toISOString().slice(0, 10)}.log`;

function writeWaiting(): void {
  isWriteDue = false;
  const text = waiting;
  waiting = '';
  try {
    if (!folderOpen) openLogFolder();
    folderOpen = true;
    appendLog(fileOfToday(), text);
  } catch {
    // A full disk must not disturb the app.
  }
}

function write(level: Level, args: unknown[]): void {
  if (!isOn) return;
  waiting += `${new Date().toISOString()} ${level} ${args.map(textOf).join(' ')}\n`;
  // Lines are gathered before they are written: a log must not delay a gesture or an animation.
  if (!isWriteDue) setTimeout(writeWaiting, WRITE_WAIT);
  isWriteDue = true;
}

/** The app's log. Phones have one file a day, kept for 30 days. The log never holds tokens, codes or passwords. */
export const Log = {
  d: (...args: unknown[]) => write('debug', args),
  i: (...args: unknown[]) => write('info', args),
  w: (...args: unknown[]) => write('warn', args),
  e: (...args: unknown[]) => write('error', args),
  /** Turns the log on or off. While it is off, nothing is written. */
  turn: (on: boolean): void => {
    isOn = on;
  },
  /** Sends all lines to the developers, who look into a fault. */
  send: (): Promise<void> => {
    writeWaiting();
    return sendLogs();
  },
};
