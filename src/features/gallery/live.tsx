import { type ComponentType, type ReactElement, useState } from 'react';

type Draw<T> = (value: T, setValue: (value: T) => void) => ReactElement;

function Live<T>({ initial, draw }: { initial: T; draw: Draw<T> }) {
  const [value, setValue] = useState(initial);
  return draw(value, setValue);
}

/** Makes a state whose part can change its value. It keeps the value, as a screen would. */
export const live =
  <T,>(initial: T, draw: Draw<T>): ComponentType =>
  () => <Live initial={initial} draw={draw} />;
