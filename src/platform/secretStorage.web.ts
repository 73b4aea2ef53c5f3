export { sessionStore as secretStorage } from './keyValueStorage.web';
