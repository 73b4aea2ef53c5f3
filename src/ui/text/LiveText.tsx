import type { Observable } from 'rxjs';
import { useTicking } from './useTicking';

interface Props<F> {
  of: Observable<F>;
  /** The name of the text among those that the stream brings. */
  name: keyof F;
}

/** The letters of a text that ticks, to stand inside a `Text`: its looks aren't worked out again for each price. */
export const LiveText = <F extends object>({ of, name }: Props<F>) =>
  useTicking(of, (texts) => String(texts?.[name] ?? ''));
