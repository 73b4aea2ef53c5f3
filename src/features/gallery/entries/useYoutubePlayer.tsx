/*
 * Opens a video from a button, with the open function that useYoutubePlayer returns; the id picks
 * the video and the title goes along with it.
 */
import { useYoutubePlayer } from '@/features/tools';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

function Video() {
  const open = useYoutubePlayer();
  return <AnswerButton onPress={() => open({ id: 'M7lc1UVf-VE', title: 'How a grid bot works' })} />;
}

export const entry: GalleryEntry = {
  name: 'useYoutubePlayer',
  from: '@/features/tools',
  use: 'Opens a video inside the app.',
  states: [{ title: 'tutorial', render: Video }],
};
