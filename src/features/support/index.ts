export { useSupportChat } from './chat/useSupportChat';
