/*
 * Draws the upload picker and single upload places in fixed conditions, which come from props
 * alone; the callbacks ignore what they are given.
 */
import { FileUploadItem, FileUploadPicker } from '@/features/uploads';
import type { GalleryEntry } from '../entry';

const ignore = () => {};
/**
 * encodeURIComponent is needed because the drawing holds characters with a meaning in an address:
 * the # of its fill colour becomes %23, where a bare # would start a fragment and cut the picture
 * off.
 */
const picture = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="300" height="190"><rect width="300" height="190" rx="16" fill="#3B8AFF"/></svg>')}`;

export const entry: GalleryEntry = {
  name: 'FileUploadItem',
  from: '@/features/uploads',
  use: 'The place of one file that users attach. FileUploadPicker holds several, and sends them.',
  states: [
    { title: 'picker', render: () => <FileUploadPicker selectionLimit={2} getFileUrlList={ignore} /> },
    { title: 'on its way', render: () => <FileUploadItem fileUrl={picture} isLoading onUpload={ignore} /> },
    {
      title: 'failed',
      render: () => <FileUploadItem fileUrl="statement.pdf" errorMsg="The file could not be sent." onUpload={ignore} />,
    },
    { title: 'document', render: () => <FileUploadItem fileUrl="statement.pdf" onUpload={ignore} /> },
    { title: 'picture', render: () => <FileUploadItem fileUrl={picture} onUpload={ignore} /> },
  ],
};
