/*
 * Shows a list of choices whose chosen key is kept by live.
 */
import { RadioList } from '@/ui/choices/RadioList';
import type { GalleryEntry } from '../entry';
import { live } from '../live';

/**
 * Keys are what onChange reports, names are what people read. The last name is long on purpose, to
 * show how a row copes.
 */
const items = [
  { key: 'limit', name: 'Limit order' },
  { key: 'market', name: 'Market order' },
  { key: 'long', name: 'A conditional order that waits for a price of its own' },
];

export const entry: GalleryEntry = {
  name: 'RadioList',
  from: '@/ui/choices/RadioList',
  use: 'The choices of a sheet, one below the other.',
  states: [
    {
      title: 'normal',
      render: live('limit', (key, set) => <RadioList items={items} defaultKey={key} onChange={set} />),
    },
  ],
};
