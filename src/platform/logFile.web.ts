/** A browser tab keeps its last lines in memory. */
const MOST = 500;
let lines: string[] = [];

export const openLogFolder = (): void => {};

export const appendLog = (_name: string, text: string): void => {
  lines.push(text);
  if (lines.length > 2 * MOST) lines = lines.slice(-MOST);
};

export const readLog = (): string => lines.join('');
