export { useEmailBindSheet } from './hooks/useEmailBindSheet';
