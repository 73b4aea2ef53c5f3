import type { WebSocket } from 'ws';
import type { Account } from './accounts';
import { randomText } from './signIns';

export interface Message {
  title: string;
  body: string;
  /** Page of the app that the message is about, and what that page is opened with. */
  data: Readonly<Record<string, string>>;
}

interface Phone {
  readonly device: Readonly<Record<string, unknown>>;
  /** User whose messages the phone gets. */
  readonly account: Account | undefined;
}

/** Phones that have registered, and the vendor that brings them messages. */
export class Phones {
  private readonly phones = new Map<string, Phone>();
  private readonly connections = new Map<string, WebSocket>();
  private readonly late = new Map<string, string[]>();

  register(token: string, phone: Phone): void {
    this.phones.set(token, phone);
  }

  /**
   * Sends a message to all phones of a user, and returns their number. A phone whose app is closed shows it as soon as
   * its owner looks.
   */
  send(account: Account, { title, body, data }: Message): number {
    const tokens = [...this.phones].filter(([, phone]) => phone.account === account).map(([token]) => token);
    for (const token of tokens) {
      const message = { id: randomText(), words: { title, body }, channelId: 'default', data };
      const socket = this.connections.get(token);
      if (socket) socket.send(JSON.stringify(message));
      else this.late.set(token, [...(this.late.get(token) ?? []), JSON.stringify({ ...message, isLate: true })]);
    }
    return tokens.length;
  }

  connect(token: string, socket: WebSocket): void {
    this.connections.set(token, socket);
    socket.on('close', () => {
      if (this.connections.get(token) === socket) this.connections.delete(token);
    });
    for (const message of this.late.get(token) ?? []) socket.send(message);
    this.late.delete(token);
  }

  clear(): void {
    this.phones.clear();
    this.late.clear();
  }

  list(): object[] {
    return [...this.phones.values()].map(({ device, account }) => ({ ...device, account: account?.email ?? null }));
  }
}
