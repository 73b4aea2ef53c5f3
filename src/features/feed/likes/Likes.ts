import type { Observable } from 'rxjs';
import { isOutcomeUnknown } from '@/lib/common/failure';

interface Like {
  /** What the exchange has confirmed last. */
  confirmed: boolean;
  wished: boolean;
  isSending: boolean;
}

export interface LikeCall {
  send: (isLiked: boolean) => Observable<unknown>;
  onRefused: (failure: unknown) => void;
}

/**
 * What the user likes, as they have wished it since the app started: in every list and page alike, also when the row has
 * gone. One request at a time goes out for each thing, and the last wish always does.
 */
export class Likes {
  private readonly known = new Map<string, Like>();
  private readonly listeners = new Set<() => void>();

  /** For `useSyncExternalStore`. */
  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  /** Nothing where the record that was read is right. */
  of = (key: string): boolean | undefined => this.known.get(key)?.wished;

  toggle(key: string, asRead: boolean, call: LikeCall): void {
    const like = this.known.get(key) ?? { confirmed: asRead, wished: asRead, isSending: false };
    this.known.set(key, like);
    like.wished = !like.wished;
    this.tell();
    if (!like.isSending) this.send(key, like, call);
  }

  private send(key: string, like: Like, call: LikeCall): void {
    const wish = like.wished;
    if (wish === like.confirmed) return;
    like.isSending = true;
    // Nobody ends this: it goes on when its row has gone.
    call.send(wish).subscribe({
      error: (failure) => {
        like.isSending = false;
        like.wished = like.confirmed;
        // It may have arrived: from now on the record tells, as it is read next.
        if (isOutcomeUnknown(failure)) this.known.delete(key);
        this.tell();
        call.onRefused(failure);
      },
      complete: () => {
        like.isSending = false;
        like.confirmed = wish;
        this.send(key, like, call);
      },
    });
  }

  private tell(): void {
    for (const listener of this.listeners) listener();
  }
}
