/*
 * Shows a form field empty and with a wrong text; the error is handed in as a prop, and nothing
 * here checks the value.
 */
import { FormField } from '@/ui/inputs/FormField';
import type { GalleryEntry } from '../entry';

export const entry: GalleryEntry = {
  name: 'FormField',
  from: '@/ui/inputs/FormField',
  use: 'A field of a page that people fill in: what is wrong with its text stands under it. FormPage holds such a form.',
  states: [
    { title: 'empty', render: () => <FormField label="E-mail address" /> },
    {
      title: 'error',
      render: () => <FormField label="E-mail address" value="ann@" error="Please enter a valid e-mail address." />,
    },
  ],
};
