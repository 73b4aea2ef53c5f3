/*
 * Tests which requests `Likes` sends after quick presses, and what it shows after a refusal or a
 * lost answer. The helper keeps a subject for each request, so a test decides when and how the
 * latest one ends.
 */
import { Subject } from 'rxjs';
import { ErrorGenerate } from '@/lib/common/failure';
import { Likes } from './Likes';

function like() {
  const likes = new Likes();
  const sent: boolean[] = [];
  const answers: Subject<void>[] = [];
  const onRefused = jest.fn();
  const send = (isLiked: boolean) => {
    sent.push(isLiked);
    const answer = new Subject<void>();
    answers.push(answer);
    return answer;
  };
  return {
    sent,
    onRefused,
    press: () => likes.toggle('post 1', false, { send, onRefused }),
    accept: () => answers.at(-1)?.complete(),
    // A refusal leaves no doubt that nothing changed. The 502 below counts as an unknown outcome,
    // so `Likes` forgets the key.
    refuse: () => answers.at(-1)?.error(ErrorGenerate.generateError(403, 'no')),
    lose: () => answers.at(-1)?.error(ErrorGenerate.generateError(502, 'gone')),
    now: () => likes.of('post 1'),
  };
}

test('the last of several quick wishes is sent, one request at a time', () => {
  const { sent, press, accept, now } = like();
  press();
  press();
  press();
  press();
  // The wishes are true, false, true, false. The first went out at once, the others waited for its
  // answer.
  expect([sent, now()]).toEqual([[true], false]);
  accept();
  expect(sent).toEqual([true, false]);
  accept();
  // The wish and the confirmed state are both false now, so no third request follows.
  expect(sent).toHaveLength(2);
});

test('a refusal brings back what was confirmed last, whatever was pressed meanwhile', () => {
  const { press, accept, refuse, now, onRefused } = like();
  press();
  accept();
  press();
  press();
  press();
  refuse();
  expect(now()).toBe(true);
  expect(onRefused).toHaveBeenCalledTimes(1);
});

test('after a lost answer the record that is read next tells whether it is liked', () => {
  const { press, accept, lose, now, sent } = like();
  press();
  accept();
  press();
  lose();
  expect(now()).toBeUndefined();
  press();
  // The forgotten like starts again from the `false` that `press` passes as read, so this press
  // asks for true.
  expect(sent).toEqual([true, false, true]);
});
