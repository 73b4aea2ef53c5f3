export { useSupportChat } from './chat/useSupportChat';
export { useSupportAnswer } from './faq/useFAQData';
export { offerSupport } from './offerSupport';
export { SupportLink } from './SupportLink';
