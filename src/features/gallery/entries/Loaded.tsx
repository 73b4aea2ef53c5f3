/*
 * Shows the loading wrapper in its conditions by handing it answers made by hand. Which of data
 * and failure is filled in picks the view: neither means loading, and an empty list means nothing
 * there.
 */
import { Loaded, type Loads } from '@/ui/loading/Loaded';
import { Text } from '@/ui/text/Text';
import type { GalleryEntry } from '../entry';

const reload = () => {};

/**
 * The height goes to the gallery state and to Loaded alike, so both agree; it is 240 unless given.
 * The type leaves reload out because render adds it.
 */
const state = (title: string, of: Omit<Loads<readonly string[]>, 'reload'>, height = 240) => ({
  title,
  height,
  render: () => (
    <Loaded of={{ ...of, reload }} height={height} empty="You have no orders">
      {(names) => <Text>{names.join(', ')}</Text>}
    </Loaded>
  ),
});

export const entry: GalleryEntry = {
  name: 'Loaded',
  from: '@/ui/loading/Loaded',
  use: 'Around whatever a service is asked for: it loads, it failed and can be tried again, there is nothing, or the content. Takes what `useAnswer` and `useLive` give.',
  states: [
    state('on its way', {}),
    state('failed', { failure: 'no answer' }),
    state('failed, in a card', { failure: 'no answer' }, 120),
    state('nothing there', { data: [] }),
    state('known', { data: ['BTC', 'ETH'] }, 40),
  ],
};
