import './routes';

export { useLoginRegisterSheet } from './parts/LoginRegisterView';
export { SignInPromptView } from './parts/SignInPromptView';
