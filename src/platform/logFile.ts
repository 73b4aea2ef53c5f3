import { Directory, File, Paths } from 'expo-file-system';

const KEEP = 30 * 24 * 60 * 60 * 1000;
const folder = () => new Directory(Paths.cache, 'logs');

/** Makes the log folder, also where a file of the same name stands in the way, and deletes logs older than 30 days. */
export function openLogFolder(): void {
  const inTheWay = new File(Paths.cache, 'logs');
  if (inTheWay.exists) inTheWay.delete();
  const logs = folder();
  if (!logs.exists) logs.create();
  for (const entry of logs.list()) {
    if (entry instanceof File && entry.modificationTime && Date.now() - entry.modificationTime > KEEP) entry.delete();
  }
}

export const appendLog = (name: string, text: string): void =>
  new File(folder(), name).writeSync(text, { append: true });

/** Hands the logs of all days, oldest first, to the system's share sheet as one file. */
export async function sendLogs(): Promise<void> {
  const days = folder()
    .list()
    .filter((entry) => entry instanceof File)
    .sort((one, other) => one.name.localeCompare(other.name));
  const all = new File(Paths.cache, 'app-log.txt');
  all.writeSync((await Promise.all(days.map((day) => day.text()))).join(''));
  const { shareAsync } = await import('expo-sharing');
  await shareAsync(all.uri, { mimeType: 'text/plain', UTI: 'public.plain-text' });
}
