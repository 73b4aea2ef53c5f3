/*
 * Renders a small list of posts with real like buttons, to test the path from a lost answer to a
 * new reading of the list. The variable `post` plays the server: reading returns it, and liking
 * changes it.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';
import { defer, of, throwError } from 'rxjs';
import { ErrorGenerate } from '@/lib/common/failure';
import { openPage } from '@/ui/testing';
import { useFeedPages } from '../posts/useFeedPages';
import { LikeButton } from './LikeButton';

interface Post {
  id: string;
  isLiked: boolean;
}

/** The post as the exchange has it. */
let post: Post = { id: 'post', isLiked: false };
/**
 * `defer` builds the answer at each subscription, so a second reading sees the changed post.
 */
const read = () => defer(() => of({ items: [post] }));
const idOf = ({ id }: Post) => id;
/**
 * The like takes effect, but the sender gets an error whose outcome is unknown.
 */
const likeUnheard = (isLiked: boolean) => {
  post = { ...post, isLiked };
  return throwError(() => ErrorGenerate.generateError(502, 'gone'));
};

const pressed = jest.fn();

function Posts() {
  const { list, setParams } = useFeedPages({ read, idOf });
  useEffect(() => setParams({}), [setParams]);
  return list.map(({ id, isLiked }) => (
    <LikeButton
      key={id}
      testID={id}
      of={{ key: id, isLiked, count: Number(isLiked), send: likeUnheard, onPress: pressed }}
    />
  ));
}

test('a like whose answer was lost is read again by itself: it may have arrived', async () => {
  openPage(Posts, {}, { accountInfo: { userId: 'reader' } });
  fireEvent.press(await screen.findByTestId(post.id));
  await waitFor(() => expect(screen.getByTestId(post.id)).toBeSelected());
  // The callback runs once for the press, with the new state. The failure doesn't call it again.
  expect(pressed.mock.calls).toEqual([[true]]);
});
