import { getTradeDependencyInstance, LogLevel } from '../common/dependency';
import type { Reader } from '../common/readers';

const LONGEST_SAMPLE = 200;

/** Reads the entries of a server's list. Unreadable ones are left out, and the log shows the first of them. */
export function readEach<T>(list: readonly unknown[], read: Reader<T>): T[] {
  const records: T[] = [];
  const skipped: unknown[] = [];
  for (const wire of list) {
    const record = read(wire);
    if (record === undefined) skipped.push(wire);
    else records.push(record);
  }
  if (skipped.length > 0) {
    const sample = JSON.stringify(skipped[0])?.slice(0, LONGEST_SAMPLE);
    const text = `${skipped.length} of ${list.length} entries skipped, such as ${sample}`;
    getTradeDependencyInstance().log(LogLevel.LEVEL_ERROR, 'quotation', text);
  }
  return records;
}
