import './routes';

export { useEmailBindSheet } from './hooks/useEmailBindSheet';
