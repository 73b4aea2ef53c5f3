import { randomId } from '@/platform/randomId';

/**
 * Gives an id to what is sent. The same content keeps its id until it has arrived: the exchange then takes all tries
 * for one.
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

  /** Ends the attempt. If the same content is sent again, it is something new with a new id. */
  end(): void {
    this.words = '';
    this.id = '';
  }

  /** Whether a record that was read has the id of what was sent last. */
  isOwn(requestId: string | undefined): boolean {
    return this.id !== '' && requestId === this.id;
  }
}
