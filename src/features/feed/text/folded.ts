/** Letters in a line of a phone, more or less. */
const LINE = 40;

/** No half of a letter that takes two places. */
const cut = (text: string, longest: number): string => text.slice(0, longest).replace(/[\uD800-\uDBFF]$/, '');

/** Nobody pushes the posts of others away with empty lines: at most one in a row, also of letters that nobody sees. */
export const withoutGaps = (text: string): string => text.trim().replace(/\n[\s\u200B-\u200D\u2060]*\n/g, '\n\n');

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
