import './routes';

export { useSendReceiveSheet } from './useSendReceiveSheet';
