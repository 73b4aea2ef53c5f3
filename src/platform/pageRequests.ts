import { randomId } from './randomId';

const PATIENCE = 20_000;

/** A message of the page: that the page is ready, or its answer to a request. */
interface PageMessage {
  /** Secret that only the app's own page knows. */
  key: string;
  id?: string;
  answer?: string;
  error?: string;
}

interface Waiting {
  text: string;
  settle: (message: Pick<PageMessage, 'answer' | 'error'>) => void;
}

const read = (text: string): PageMessage | undefined => {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
};

/** Requests to a page in a web view. They wait until the page is ready; a request that gets no answer fails. */
export class PageRequests {
  private readonly waiting = new Map<string, Waiting>();
  private post: ((text: string) => void) | undefined;

  ask(request: object): Promise<string> {
    const id = randomId();
    return new Promise((resolve, reject) => {
      const settle: Waiting['settle'] = ({ answer, error }) => {
        clearTimeout(timer);
        this.waiting.delete(id);
        if (answer === undefined) reject(new Error(error ?? 'The page gave no answer'));
        else resolve(answer);
      };
      const timer = setTimeout(() => settle({}), PATIENCE);
      const text = JSON.stringify({ id, ...request });
      this.waiting.set(id, { text, settle });
      this.post?.(text);
    });
  }

  /** Takes a message of a page. `post` sends a text back to that page. */
  hear(text: string, key: string, post: (text: string) => void): void {
    const message = read(text);
    if (message?.key !== key) return;
    if (message.id !== undefined) {
      this.waiting.get(message.id)?.settle(message);
      return;
    }
    this.post = post;
    for (const request of this.waiting.values()) post(request.text);
  }

  /** Fails all open requests: the page is gone. */
  close(): void {
    this.post = undefined;
    for (const { settle } of this.waiting.values()) settle({});
  }
}
