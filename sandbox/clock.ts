import { setImmediate } from 'node:timers/promises';
import { HOUR } from '@/lib/common/durations';
import { attempt } from './attempt';

/** Longest time that a timer of the machine can wait. */
const LONGEST_WAIT_MS = 2 ** 31 - 1;
const STRIDE_MS = HOUR;

interface Task {
  at: number;
  run: () => void;
  isCalledOff?: boolean;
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
  private resets = 0;
  /** Resolves when calls may be answered: they wait while `travel` moves the time ahead. */
  arrival: Promise<void> = Promise.resolve();
  private letCallsGo = () => {};

  now(): number {
    return this.stoppedAt ?? Date.now() + this.offset;
  }

  /** Stops the time for work that is done at once: on a busy machine prices would move in the middle of an answer. */
  inOneMoment<T>(work: () => T): T {
    this.stoppedAt = this.now();
    try {
      return work();
    } finally {
      this.stoppedAt = undefined;
    }
  }

  /** Runs a task once after some time. Returns a function that cancels it. */
  after(ms: number, run: () => void): () => void {
    const task: Task = { at: this.now() + ms, run };
    this.add([task]);
    return () => {
      task.isCalledOff = true;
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

  /**
   * Moves the time ahead, an hour at a time, so that connections stay alive: a month with many bots takes a while.
   * Calls wait until the end, or tokens would expire again and again on the way. With `callsWait` they wait until the
   * next call of `travel`, so that the callers can move their own clocks first.
   */
  travel(ms: number, callsWait = false): Promise<void> {
    this.letCallsGo();
    const journey = this.arrival.then(() => this.stride(ms));
    const departure = new Promise<void>((resolve) => {
      this.letCallsGo = resolve;
    });
    this.arrival = callsWait ? journey.then(() => departure) : journey;
    return journey;
  }

  private async stride(ms: number): Promise<void> {
    const { resets } = this;
    for (let left = ms; left > 0 && resets === this.resets; left -= STRIDE_MS) {
      this.advance(Math.min(left, STRIDE_MS));
      await setImmediate();
    }
  }

  /**
   * Runs `begin` as if it were `ago` ms earlier, and then everything that follows from it up to now. All other tasks
   * wait meanwhile.
   */
  relive(ago: number, begin: () => void): void {
    const end = this.now();
    const others = this.tasks;
    this.tasks = [{ at: end - ago, run: begin }];
    this.runUntil(end);
    this.add(others.filter(({ isCalledOff }) => !isCalledOff));
  }

  reset(): void {
    this.resets += 1;
    this.letCallsGo();
    this.offset = 0;
    this.tasks = [];
    clearTimeout(this.timer);
  }

  private add(tasks: readonly Task[]): void {
    this.tasks.push(...tasks);
    this.tasks.sort((a, b) => a.at - b.at);
    this.wait();
  }

  private runUntil(end: number): void {
    for (let task = this.tasks[0]; task && task.at <= end; task = this.tasks[0]) {
      this.tasks.shift();
      this.stoppedAt = task.at;
      attempt('A timed task', task.run);
      this.stoppedAt = undefined;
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
