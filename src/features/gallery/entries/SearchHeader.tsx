/*
 * Shows the search row with and without its cancel button.
 */
import { SearchHeader } from '@/ui/headers/SearchHeader';
import type { GalleryEntry } from '../entry';

/**
 * Searches lead nowhere here, so both callbacks do nothing.
 */
const ignore = () => {};

export const entry: GalleryEntry = {
  name: 'SearchHeader',
  from: '@/ui/headers/SearchHeader',
  use: 'The search row at the top of a page.',
  states: [
    {
      title: 'with a way out',
      wide: true,
      // Without autoFocus off, the fields would compete for the focus as soon as the gallery shows
      // them.
      render: () => (
        <SearchHeader autoFocus={false} searchHint="Name or symbol" onSearchChanged={ignore} onCancel={ignore} />
      ),
    },
    {
      title: 'alone',
      wide: true,
      render: () => <SearchHeader autoFocus={false} showCancel={false} searchHint="Search" onSearchChanged={ignore} />,
    },
  ],
};
