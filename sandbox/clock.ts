/** Timers of the machine can't wait longer. */
const LONGEST_WAIT_MS = 2 ** 31 - 1;

interface Task {
  at: number;
  run: () => void;
}

/**
 * The exchange's time. It runs with the machine's clock and can be moved ahead: everything that
 * becomes due on the way happens, in its order and at its own time.
 */
export class Clock {
  private offset = 0;
  private stoppedAt: number | undefined;
  private tasks: Task[] = [];
  private timer: NodeJS.Timeout | undefined;

  now(): number {
    return this.stoppedAt ?? Date.now() + this.offset;
  }

  /** Runs a task once; answers how to call it off. */
  after(ms: number, run: () => void): () => void {
    const task = { at: this.now() + ms, run };
    this.tasks.push(task);
    this.tasks.sort((a, b) => a.at - b.at);
    this.wait();
    return () => {
      this.tasks = this.tasks.filter((other) => other !== task);
    };
  }

  every(ms: number, run: () => void): () => void {
    let cancel = () => {};
    const next = () => {
      cancel = this.after(ms, () => {
        next();
        run();
      });
    };
    next();
    return () => cancel();
  }

  advance(ms: number): void {
    const end = this.now() + ms;
    this.runUntil(end);
    this.offset += ms;
    this.wait();
  }

  reset(): void {
    this.offset = 0;
    this.tasks = [];
    clearTimeout(this.timer);
  }

  private runUntil(end: number): void {
    for (let task = this.tasks[0]; task && task.at <= end; task = this.tasks[0]) {
      this.tasks.shift();
      this.stoppedAt = task.at;
      try {
        task.run();
      } finally {
        this.stoppedAt = undefined;
      }
    }
  }

  private wait(): void {
    clearTimeout(this.timer);
    const next = this.tasks[0];
    if (!next) return;
    this.timer = setTimeout(
      () => {
        this.runUntil(this.now());
        this.wait();
      },
      Math.min(Math.max(0, next.at - this.now()), LONGEST_WAIT_MS),
    );
  }
}
