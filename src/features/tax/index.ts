export { useTransExportDialog } from './exports/useTransExportDialog';
