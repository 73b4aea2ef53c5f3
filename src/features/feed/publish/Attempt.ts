import { randomId } from '@/platform/randomId';

/**
 * Names what is sent. The same words keep their name until they have arrived: the exchange takes them for one, however
 * often they are sent.
 */
export class Attempt {
  private words = '';
  private id = '';

  idOf(words: object): string {
    const now = JSON.stringify(words);
    if (now !== this.words) {
      this.words = now;
      this.id = randomId();
    }
    return this.id;
  }

  /** The same words may be sent once more: they are something new. */
  end(): void {
    this.words = '';
    this.id = '';
  }

  /** Whether something that was read is what was sent last. */
  isOwn(requestId: string | undefined): boolean {
    return this.id !== '' && requestId === this.id;
  }
}
