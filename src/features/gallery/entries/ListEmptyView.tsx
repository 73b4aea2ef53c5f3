/*
 * Shows what lists and figures put in the place of missing content, with fixed props and a press
 * handler that does nothing. The two footers get the same length of 20 and differ in hasMore
 * alone.
 */
import { CommonListFooter } from '@/ui/lists/CommonListFooter';
import { ErrorRetryView } from '@/ui/lists/ErrorRetryView';
import { ListEmptyView, NoDataView } from '@/ui/lists/ListEmptyView';
import type { GalleryEntry } from '../entry';

const nothing = () => {};

export const entry: GalleryEntry = {
  name: 'ListEmptyView',
  from: '@/ui/lists/ListEmptyView',
  use: 'Lists and figures that have nothing to show: empty, without data, failed. CommonListFooter stands at the foot of a plain list.',
  states: [
    { title: 'empty', render: () => <ListEmptyView text="You have no running bots" /> },
    {
      title: 'with a button',
      // buttonText and onPress come as a pair; the plain empty state leaves both out.
      render: () => <ListEmptyView text="You have no running bots" buttonText="Create one" onPress={nothing} />,
    },
    { title: 'NoDataView', height: 180, render: () => <NoDataView showImage /> },
    { title: 'NoDataView without a picture', height: 60, render: () => <NoDataView /> },
    { title: 'ErrorRetryView', height: 320, render: () => <ErrorRetryView onRetryPress={nothing} /> },
    { title: 'CommonListFooter, more to come', render: () => <CommonListFooter currentLength={20} hasMore /> },
    { title: 'CommonListFooter at the end', render: () => <CommonListFooter currentLength={20} hasMore={false} /> },
  ],
};
