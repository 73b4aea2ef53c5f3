const CHECK_EVERY = 1000;
const PING_EVERY = 10_000;
const LONGEST_SILENCE = 9500;

/**
 * Lets a Node process end although the timer is running, for tests and benchmarks. Elsewhere the timer stays as it is.
 */
export function inBackground<T>(timer: T): T {
  (timer as { unref?: () => void }).unref?.();
  return timer;
}

/**
 * Checks whether the other end of a connection still answers: a connection that the network has dropped, or that a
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

  /** Notes an answer. `time` is when the answered ping was sent; all earlier pings count as answered, too. */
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
