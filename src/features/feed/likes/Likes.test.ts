import { Subject } from 'rxjs';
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
    refuse: () => answers.at(-1)?.error(new Error('no')),
    now: () => likes.of('post 1'),
  };
}

test('the last of several quick wishes is sent, one request at a time', () => {
  const { sent, press, accept, now } = like();
  press();
  press();
  press();
  press();
  expect([sent, now()]).toEqual([[true], false]);
  accept();
  expect(sent).toEqual([true, false]);
  accept();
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
