// Screens that use these components have to name the texts of "uploads".
export { FileUploadItem, isPDFString } from './FileUploadItem';
export { FileUploadPicker } from './FileUploadPicker';
export { UploadTypeOption } from './UploadTypeOption';
export { forgetFiles, type UploadedFile } from './useUploads';
