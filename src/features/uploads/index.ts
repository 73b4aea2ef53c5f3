// Screens that use these name the texts of "uploads" too.
export { FileUploadItem, isPDFString } from './FileUploadItem';
export { FileUploadPicker } from './FileUploadPicker';
export { UploadTypeOption } from './UploadTypeOption';
export { forgetFiles, type UploadedFile } from './useUploads';
