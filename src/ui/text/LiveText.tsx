import type { Observable } from 'rxjs';
import { useTicking } from './useTicking';

interface Props<F> {
  of: Observable<F>;
  /** Name of the text in the stream's records. */
  name: keyof F;
}

/**
 * The characters of a text that keeps changing, for use inside a `Text`: the style isn't worked out again for each
 * price.
 */
export const LiveText = <F extends object>({ of, name }: Props<F>) =>
  useTicking(of, (texts) => String(texts?.[name] ?? ''));
