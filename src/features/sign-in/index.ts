export { preparedSignIn } from './nextSignIn';
export { useLoginRegisterSheet } from './parts/LoginRegisterView';
export { SignInPromptView } from './parts/SignInPromptView';
