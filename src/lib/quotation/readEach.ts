import { getTradeDependencyInstance, LogLevel } from '../common/dependency';
import { describeFailure } from '../common/failure';

/** Reads the entries of a list from the server. One that can't be read is logged and left out, the rest goes on. */
export function readEach<W, T>(list: readonly W[], read: (wire: W) => T): T[] {
  const records: T[] = [];
  let skipped = 0;
  let reason: unknown;
  for (const wire of list) {
    try {
      records.push(read(wire));
    } catch (error) {
      skipped += 1;
      reason ??= error;
    }
  }
  if (skipped > 0) {
    const text = `${skipped} of ${list.length} entries skipped:${describeFailure(reason)}`;
    getTradeDependencyInstance().log(LogLevel.LEVEL_ERROR, 'quotation', text);
  }
  return records;
}
