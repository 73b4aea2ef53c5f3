import { randomId } from './randomId';

const PATIENCE = 20_000;

/** What the page tells: that it is ready, or the answer to a request. */
interface PageMessage {
  /** Only the app's own page knows it. */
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

/** Requests to a page in a web view. They wait until it is ready; one that gets no answer fails. */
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

  /** `post` reaches the page that has spoken. */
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

  /** The page is gone, and what it was asked with it. */
  close(): void {
    this.post = undefined;
    for (const { settle } of this.waiting.values()) settle({});
  }
}
