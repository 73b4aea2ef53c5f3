import { type ComponentType, type ReactElement, useState } from 'react';

type Draw<T> = (value: T, setValue: (value: T) => void) => ReactElement;

function Live<T>({ initial, draw }: { initial: T; draw: Draw<T> }) {
  const [value, setValue] = useState(initial);
  return draw(value, setValue);
}

/** A state whose part changes a value, as its owner on a screen would hold it. */
export const live =
  <T,>(initial: T, draw: Draw<T>): ComponentType =>
  () => <Live initial={initial} draw={draw} />;
