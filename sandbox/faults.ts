import { optionalText, textField, UnfitField, wholeNumber } from './fields';

export type Effect =
  | { readonly kind: 'refuse'; readonly code: number; readonly message: string; readonly data: unknown }
  | { readonly kind: 'status'; readonly status: number }
  | { readonly kind: 'lose' }
  | { readonly kind: 'timeOut'; readonly code: number; readonly status: number }
  /** `delay` holds back the answer for `ms`, `late` the call itself. */
  | { readonly kind: 'delay' | 'late'; readonly ms: number };

/**
 * Error code for a service that got no answer in time from another service behind it. The call is carried out all the
 * same.
 */
const TIMED_OUT = 50_401_800;

type Fault = Effect & { readonly method: string; readonly path: string; times: number };

/** Faults that the next calls meet. */
export class Faults {
  private list: Fault[] = [];

  add(body: Readonly<Record<string, unknown>>): void {
    const method = textField(body, 'method').toUpperCase();
    const path = textField(body, 'path');
    const times = wholeNumber(body, 'times', 1);
    this.list.push({ ...readEffect(body), method, path, times });
  }

  /** Returns the first fault that fits a call, and uses it up once. */
  take(method: string, path: string): Effect | undefined {
    const fault = this.list.find((each) => each.method === method && path.startsWith(each.path));
    if (fault && --fault.times === 0) this.list = this.list.filter((each) => each !== fault);
    return fault;
  }

  clear(): void {
    this.list = [];
  }
}

function readEffect(body: Readonly<Record<string, unknown>>): Effect {
  const kind = textField(body, 'kind');
  switch (kind) {
    case 'refuse':
      return {
        kind,
        code: wholeNumber(body, 'code', Number.MIN_SAFE_INTEGER),
        message: optionalText(body, 'message'),
        data: body.data ?? null,
      };
    case 'status':
      return { kind, status: wholeNumber(body, 'status', 200) };
    case 'lose':
      return { kind };
    case 'timeOut':
      return {
        kind,
        code: body.code === undefined ? TIMED_OUT : wholeNumber(body, 'code'),
        status: body.status === undefined ? 200 : wholeNumber(body, 'status', 200),
      };
    case 'delay':
    case 'late':
      return { kind, ms: wholeNumber(body, 'ms') };
    default:
      throw new UnfitField('kind', '"refuse", "status", "lose", "timeOut", "late" or "delay"');
  }
}
