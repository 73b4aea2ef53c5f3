/*
 * Tests that `commentPages` loses no comment when the list changes between two reads. `thread`
 * plays the server with a list that can change, and collects what a reader has seen and which
 * totals were reported.
 */
import { defer, lastValueFrom, of } from 'rxjs';
import type { WireComment } from '@/lib/trade/wireFeed';
import { commentPages } from './readComments';

const SIZE = 20;

/** A list of numbered comments, the newest first, from which others delete while it is read. */
function thread(length: number) {
  // A length of 65 gives the ids 65 down to 1.
  let comments = Array.from({ length }, (_, place) => ({ comment_id: String(length - place) }) as WireComment);
  const totals: number[] = [];
  const read = commentPages(
    (page) => defer(() => of({ list: comments.slice((page - 1) * SIZE, page * SIZE), total: comments.length })),
    (total) => totals.push(total),
  );
  const shown = new Set<string>();
  return {
    shown,
    totals,
    delete: (...ids: string[]) => {
      comments = comments.filter(({ comment_id }) => !ids.includes(comment_id));
    },
    write: (id: string) => {
      comments = [{ comment_id: id } as WireComment, ...comments];
    },
    async load(token?: string) {
      const { items, nextPageToken } = await lastValueFrom(read(token));
      for (const { comment_id } of items) shown.add(comment_id);
      return nextPageToken;
    },
  };
}

test('no comment is lost when others delete and write between two pages', async () => {
  const { load, shown, totals, ...others } = thread(65);
  let next = await load();
  // Three deletions move 45, 44 and 43 from the second page to the first. The total falls from 65
  // to 62, so the first page is read again.
  others.delete('65', '64', '60');
  next = await load(next);
  others.write('new');
  // One new and three deleted comments make 60, two fewer than before. Reading page 2 again brings
  // 22 and 21, which page 3 no longer holds.
  others.delete('45', '44', '43');
  next = await load(next);
  while (next) next = await load(next);
  for (let id = 1; id <= 42; id++) expect(shown).toContain(String(id));
  // One total for each load: repeated pages report none, and with 60 comments the third page is
  // the last.
  expect(totals).toEqual([65, 62, 60]);
});
