/** Number of log lines that a browser tab keeps in memory. */
const MOST = 500;
let lines: string[] = [];

export const openLogFolder = (): void => {};

export const appendLog = (_name: string, text: string): void => {
  lines.push(text);
  if (lines.length > 2 * MOST) lines = lines.slice(-MOST);
};

/** Downloads the log as a file. */
export async function sendLogs(): Promise<void> {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(new Blob(lines, { type: 'text/plain' }));
  link.download = 'app-log.txt';
  link.click();
  URL.revokeObjectURL(link.href);
}
