export { useSupportChat } from './chat/useSupportChat';
export { useSupportAnswer } from './faq/useFAQData';
export { SupportLink } from './SupportLink';
