export { useMyInviter } from './useMyInviter';
