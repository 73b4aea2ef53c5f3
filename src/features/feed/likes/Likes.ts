import type { Observable } from 'rxjs';
import { isOutcomeUnknown } from '@/lib/common/failure';

interface Like {
  /** Whether the user likes the post or comment, by the last answer of the exchange. */
  confirmed: boolean;
  wished: boolean;
  isSending: boolean;
}

export interface LikeCall {
  send: (isLiked: boolean) => Observable<unknown>;
  onRefused: (failure: unknown) => void;
}

/**
 * Likes that the user has changed since the app started. All lists and pages show the same, even if the row that was
 * pressed has gone. Only one request at a time goes out for each post or comment. Once it succeeds, a newer choice of
 * the user is sent.
 */
export class Likes {
  private readonly known = new Map<string, Like>();
  private readonly listeners = new Set<() => void>();

  /** Subscribes a listener, as `useSyncExternalStore` needs it. */
  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  /**
   * Whether the user likes a post or comment. Nothing if the app knows of no change by the user: the exchange's record
   * is right then.
   */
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
    // Nothing cancels the request, even if the row that sent it goes away.
    call.send(wish).subscribe({
      error: (failure) => {
        like.isSending = false;
        like.wished = like.confirmed;
        // The like may have arrived. The app forgets the user's choice, so that the exchange's record counts once it is
        // read again.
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
