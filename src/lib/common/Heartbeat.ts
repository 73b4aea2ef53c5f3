const CHECK_EVERY = 1000;
const PING_EVERY = 10_000;
const LONGEST_SILENCE = 9500;

/** A timer that doesn't keep a Node process alive, where tests and benchmarks run. Elsewhere it is any other timer. */
export function inBackground<T>(timer: T): T {
  (timer as { unref?: () => void }).unref?.();
  return timer;
}

/**
 * Finds out whether anybody still answers at the other end: a connection that the network has dropped, or that a
 * sleeping phone has lost, looks open for minutes.
 */
export class Heartbeat {
  /** Times of the pings without an answer, oldest first. */
  private waiting: number[] = [];
  private lastPing = 0;
  private isAnswered = false;
  private timer: ReturnType<typeof setInterval> | undefined;

  constructor(
    private readonly ping: (time: number) => void,
    private readonly onSilence: () => void,
  ) {}

  start(): void {
    this.stop();
    this.timer = inBackground(setInterval(() => this.check(), CHECK_EVERY));
    this.check();
  }

  stop(): void {
    clearInterval(this.timer);
    this.waiting = [];
    this.isAnswered = false;
  }

  /** An answer names the time of the ping that it is for, and covers all earlier ones. */
  answer(time: number): void {
    this.isAnswered = true;
    this.waiting = this.waiting.filter((sent) => sent > time);
  }

  private check(): void {
    const now = Date.now();
    const [oldest = now] = this.waiting;
    if (now - oldest >= LONGEST_SILENCE) {
      this.onSilence();
    } else if (!this.isAnswered || now - this.lastPing >= PING_EVERY) {
      this.lastPing = now;
      this.waiting.push(now);
      this.ping(now);
    }
  }
}
