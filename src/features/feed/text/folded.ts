/** Letters in a line of a phone, more or less. */
const LINE = 40;

/** No half of a letter that takes two places. */
const cut = (text: string, longest: number): string => text.slice(0, longest).replace(/[\uD800-\uDBFF]$/, '');

/** Phones begin a new line at each of these. */
const LINE_ENDS = /\r\n|[\v\f\r\u0085\u2028\u2029]/g;

/** A braille sign without dots and the fillers of Korean are as empty as a space. */
const EMPTY_LINES = /\n[\s\u00AD\u115F\u1160\u200B-\u200F\u2060-\u2064\u2800\u3164\uFFA0]*\n/g;

/** Nobody pushes the posts of others away with empty lines: at most one in a row. */
export const withoutGaps = (text: string): string => text.trim().replace(LINE_ENDS, '\n').replace(EMPTY_LINES, '\n\n');

/** What of a text stands there until it is unfolded: a line that ends early counts as a whole one. */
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
