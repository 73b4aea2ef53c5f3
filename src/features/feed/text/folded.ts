/** Characters in a line on a phone, roughly. */
const LINE = 40;

/** Cuts a text at a length. A character that takes two places is never cut in half. */
const cut = (text: string, longest: number): string => text.slice(0, longest).replace(/[\uD800-\uDBFF]$/, '');

/** Characters at which phones begin a new line. */
const LINE_ENDS = /\r\n|[\v\f\r\u0085\u2028\u2029]/g;

/**
 * Empty lines, also those with characters that look empty, such as a braille sign without dots or the fillers of
 * Korean.
 */
const EMPTY_LINES = /\n[\s\u00AD\u115F\u1160\u200B-\u200F\u2060-\u2064\u2800\u3164\uFFA0]*\n/g;

/** Leaves at most one empty line in a row, so that no post can push others away with empty lines. */
export const withoutGaps = (text: string): string => text.trim().replace(LINE_ENDS, '\n').replace(EMPTY_LINES, '\n\n');

/** The part of a text that is shown until it is unfolded. A line that ends early counts as a whole one. */
export function folded(text: string, longest: number): string {
  let room = longest;
  let taken = 0;
  for (const line of text.split('\n')) {
    if (room <= 0) return text.slice(0, taken - 1).trimEnd();
    if (line.length > room) return cut(text, taken + room);
    taken += line.length + 1;
    room -= Math.max(1, Math.ceil(line.length / LINE)) * LINE;
  }
  return text;
}
