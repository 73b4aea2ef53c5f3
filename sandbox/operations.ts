import type { Exchange } from './exchange';
import { type Call, Refusal, type RouteOptions, type Routes } from './service';
import { randomText } from './signIns';

/** Fields that the next request of an operation must bring, and the data that the app needs for them. */
export interface Step {
  readonly require: readonly string[];
  readonly data: Readonly<Record<string, unknown>>;
}

export type StepAnswer = Readonly<Record<string, unknown>>;

/**
 * An operation that takes several requests, written from top to bottom: it yields each step and gets the answer to
 * it. A yielded Refusal lets the user answer the same step again; a thrown one ends the operation.
 */
export type Steps<Result = unknown> = Generator<Step | Refusal, Result, StepAnswer>;

interface Session {
  readonly id: string;
  readonly steps: Steps;
  lastUsed: number;
}

const SESSION_LIFE_MS = 10 * 60_000;
const SESSION_GONE = -2;

/** Asks for a step until its answer passes the check. */
export function* ask<Result>(step: Step, check: (answer: StepAnswer) => Result): Steps<Result> {
  let answer = yield step;
  for (;;) {
    try {
      return check(answer);
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      answer = yield error;
    }
  }
}

export function addOperation(
  routes: Routes,
  exchange: Exchange,
  path: string,
  start: (call: Call) => Steps,
  options?: RouteOptions,
): void {
  const sessions = new Map<string, Session>();
  // The app sends a request again when its answer is lost on the way: that must not count as the next answer.
  const answered = new Map<string, unknown>();
  exchange.onReset(() => {
    sessions.clear();
    answered.clear();
  });

  routes.post(
    path,
    (call) => {
      const request = JSON.stringify([call.query.ts, call.body]);
      const known = call.query.ts ? answered.get(request) : undefined;
      if (known) return known;
      const answer = advance(call);
      answered.set(request, answer);
      return answer;
    },
    options,
  );

  function advance(call: Call): unknown {
    const { session_id, ...answer } = call.body;
    const session = session_id ? sessions.get(String(session_id)) : open(call);
    const now = exchange.clock.now();
    if (!session || now - session.lastUsed > SESSION_LIFE_MS) throw new Refusal(SESSION_GONE, 'session not existed');
    session.lastUsed = now;
    const turn = next(session, answer);
    if (turn.done) return { session_id: session.id, ...finished(turn.value) };
    if (turn.value instanceof Refusal) throw turn.value;
    return { session_id: session.id, done: false, ...turn.value };
  }

  function next(session: Session, answer: StepAnswer): IteratorResult<Step | Refusal> {
    try {
      return session.steps.next(answer);
    } catch (error) {
      sessions.delete(session.id);
      throw error;
    }
  }

  function open(call: Call): Session {
    const session = { id: randomText(), steps: start(call), lastUsed: exchange.clock.now() };
    sessions.set(session.id, session);
    return session;
  }
}

/** The answer of an account call that needs no steps. */
export function finished(result: unknown): { done: true; require: string[]; data: unknown } {
  return { done: true, require: [], data: result ?? {} };
}
